#include "shop/pass/BattlePassComp.h"

#include <string>

#include "engine/describe/Describe.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "items/ItemDetailsComp.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigBattlePass.h"
#include "model/shop/BattlePass.h"

namespace talvenor {

DESCRIBE(BattlePassComp, MEMBERS(txt_level, levelBackground, Great, gridFree, gridPaid),
         Member<&Self::pnl_claim_free, &Self::OnClaimFreeGiftClicked>(),
         Member<&Self::pnl_claim_hero, &Self::OnClaimPaidGiftClicked>());

void BattlePassComp::LoadData(const ConfigBattlePassRecord& record, const BattlePass& pass) {
    level_ = record.level;
    const bool isReached = level_ <= pass.TotalLevel();
    const bool isPaidClaimed = pass.paidClaimed.Contains(level_);
    const bool isGreat = record.showEffect == 1 && !isPaidClaimed;
    const auto mark = [](const Ref<ItemGrid>& grid, bool isLocked, bool isClaimed, bool isSpecial) {
        grid->ForEach([&](ItemDetailsComp& tile) {
            isLocked ? tile.SetLocked() : isClaimed ? tile.SetSelected() : tile.SetFree();
            if (tile.fxGO) tile.fxGO->SetActive(isSpecial);
        });
    };
    txt_level->SetText(std::to_string(level_));
    levelBackground->SetActive(isReached);
    Great->SetActive(isGreat);
    gridFree->SetGiftPack(record.GetFreeGiftPack());
    gridPaid->SetGiftPack(record.GetPaidGiftPack());
    mark(gridFree, !isReached, pass.freeClaimed.Contains(level_), false);
    mark(gridPaid, !isReached || !pass.isPaid, isPaidClaimed, isGreat);
    pnl_claim_free->Owner().SetActive(pass.CanClaimFree(level_));
    pnl_claim_hero->Owner().SetActive(pass.CanClaimPaid(level_));
}

}  // namespace talvenor
