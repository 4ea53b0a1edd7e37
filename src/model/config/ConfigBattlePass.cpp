#include "model/config/ConfigBattlePass.h"

#include <algorithm>
#include <stdexcept>

#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigBattlePassRecord, id, type, level, cumQP, freeGemReward, freeHeroEssence, freeIdOfItems,
        freeQuantityOfItems, paidGemReward, paidHeroEssence, paidIdOfItems, paidQuantityOfItems, showEffect);
TABLE(ConfigBattlePass);
COLUMNS(ConfigBattlePassIAPRecord, id, product, alias, price, title, des, GemPerLevel, VipPointReward, icon);
TABLE(ConfigBattlePassIAP);

GiftPack ConfigBattlePassRecord::GetFreeGiftPack() const {
    GiftPack pack;
    pack.IncGem(freeGemReward);
    pack.IncHeroEssence(freeHeroEssence);
    AddItems(pack, FreeIdOfItems, FreeQuantityOfItems);
    return pack;
}
GiftPack ConfigBattlePassRecord::GetPaidGiftPack() const {
    GiftPack pack;
    pack.IncGem(paidGemReward);
    pack.IncHeroEssence(paidHeroEssence);
    AddItems(pack, PaidIdOfItems, PaidQuantityOfItems);
    return pack;
}

void ConfigBattlePass::RebuildIndex() {
    for (ConfigBattlePassRecord* level : records) {
        ReadItems(level->freeIdOfItems, level->freeQuantityOfItems, level->FreeIdOfItems,
                  level->FreeQuantityOfItems);
        ReadItems(level->paidIdOfItems, level->paidQuantityOfItems, level->PaidIdOfItems,
                  level->PaidQuantityOfItems);
    }
    heroic_ = ReadPass("heroic");
    crusade_ = ReadPass("crusade");
    glorius_ = ReadPass("glorius");
}

ConfigBattlePass::Pass ConfigBattlePass::ReadPass(std::string_view type) const {
    Pass pass;
    for (const ConfigBattlePassRecord* level : Records())
        if (level->type == type) pass.levels.Add(level->level, level);
    pass.expTree.resize(pass.levels.size() + 1);
    for (const auto& [number, level] : pass.levels) {
        if (number < 0 || static_cast<size_t>(number) >= pass.expTree.size())
            throw std::invalid_argument("the levels of the pass " + std::string(type) + " have gaps");
        pass.expTree[number] = level->cumQP;
        pass.maxLevel = std::max(pass.maxLevel, number);
    }
    return pass;
}

const ConfigBattlePass& ConfigBattlePass::Now() { return *GameConfigManager::ConfigBattlePass; }

}  // namespace talvenor
