#include "modes/bounty/UIBountyComp.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "items/ItemDetail.h"
#include "items/ItemGrid.h"
#include "model/config/ConfigBounty.h"
#include "model/config/GameConfigManager.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

DESCRIBE(UIBountyComp, MEMBERS(txt_name, txt_timeInfo, txt_existing_time, btn_progress),
         Member<&Self::btn_collect, &Self::OnCollectClicked>(),
         Member<&Self::btn_assign, &Self::OnAssignClicked>(), MEMBERS(itemGrid, imgLand, stars, bar, fxReward));

static int SecondsUntil(DateTime moment) {
    return static_cast<int>(std::clamp((moment - UtcTime::Now()).TotalSeconds(), 0.0, 1e9));
}

void UIBountyComp::LoadData(const std::shared_ptr<BountyQuest>& quest, int questType, int level) {
    quest_ = quest;
    startedAt_ = quest->startDate == DateTime() ? UtcTime::Now() : quest->startDate;
    isElite_ = questType != 0;
    isInstant_ = level == 1;
    const auto* names = GameConfigManager::configBountyQuestName->GetConfigById(quest->questNameId);
    txt_name->SetText(names ? Translate(names->name) : "Quest");
    if (names) imgLand->SetPicture(names->name);
    txt_name->SetColor(GameUtils::GetItemColorByRarity(quest->rarity));
    ItemDetails rewards = MakeItemDetails(quest->reward, false, {}, quest->isBonus);
    itemGrid->Owner().SetActive(!rewards.empty());
    itemGrid->SetItemDetails(std::move(rewards));
    Rows(stars, static_cast<size_t>(quest->rarity) + 1, [](int, SceneObject&) {});
    ShowTime();
}

void UIBountyComp::ShowTime() {
    if (!quest_) return;
    const bool isOut = quest_->dispatch != 0, isBack = quest_->IsClaimable();
    btn_assign->Owner().SetActive(!isOut);
    btn_collect->Owner().SetActive(isBack);
    fxReward->SetActive(isBack);
    btn_progress->Owner().SetActive(isOut && !isBack);
    bar->Owner().SetActive(isOut);
    txt_timeInfo->Owner().SetActive(isOut || !isInstant_);
    txt_existing_time->Owner().SetActive(isElite_ && !isOut);
    if (isOut) {
        const int left = SecondsUntil(quest_->claimAt);
        const double whole = (quest_->claimAt - startedAt_).TotalSeconds();
        txt_timeInfo->SetText(isBack ? Translate("UI_COMPLETED")
                                     : GameUtils::GetStringTimeByTotalSeconds(left));
        bar->SetValue(isBack || whole <= 0 ? 1 : 1 - static_cast<float>(left / whole));
        return;
    }
    const int hours = ConfigBounty::GetDuration(static_cast<ItemRarity>(quest_->rarity));
    txt_timeInfo->SetText(Translate("UI_DURATION", hours));
    const int left = SecondsUntil(quest_->expiredAt), days = left / UtcTime::SECOND_IN_DAY;
    txt_existing_time->SetText(
        days > 0   ? Translate("UI_DISAPPEAR_AFTER_DAY(S)", days)
        : left > 0 ? Translate("UI_DISAPPEAR_IN", GameUtils::GetStringTimeByTotalSeconds_Chinese(left))
                   : "");
}

}  // namespace talvenor
