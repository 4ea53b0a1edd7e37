#pragma once

#include <memory>

#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor {

/// Returns the part of a victory's reward that campaign stages and tower floors have in common. Their rows
/// have the same columns for it.
template <class Row>
std::shared_ptr<GiftPack> BattleReward(const Row& row) {
    auto reward = std::make_shared<GiftPack>();
    reward->IncGold(row.goldReward);
    reward->IncHeroExp(row.heroExpReward);
    reward->IncAccountExp(row.playerExpReward);
    reward->IncHeroEssence(row.heroEssence);
    if (const auto* hero = GameConfigManager::configHero->GetConfigRecordById(row.heroReward))
        reward->AddItem(hero->catalogId, 1);
    for (int id : row.listGearReward)
        if (const auto* gear = GameConfigManager::configGear->GetGearByID(id))
            reward->AddItem(gear->stackCatalogId, 1);
    return reward;
}

/// Adds the scrolls that campaign stages also grant.
inline void AddScrolls(GiftPack& reward, const ConfigCampaignChapterRecord& stage) {
    if (stage.commonScrollReward > 0) reward.AddItem("HERO_SCROLL_COMMON", stage.commonScrollReward);
    if (stage.specialScrollReward > 0) reward.AddItem("HERO_SCROLL_SPECIAL", stage.specialScrollReward);
}

}  // namespace talvenor
