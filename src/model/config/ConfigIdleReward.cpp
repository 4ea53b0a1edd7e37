#include "model/config/ConfigIdleReward.h"

#include <algorithm>

#include "engine/math/Numbers.h"
#include "model/config/Columns.h"

namespace talvenor {
namespace {

/// Returns how many pieces drop in `minute` minutes, at one every `cooldown` seconds.
int Earned(int minute, int cooldown) {
    if (cooldown == 0) return 0;
    return std::max(0, TruncToInt(static_cast<float>(minute) * 60 / static_cast<float>(cooldown)));
}

}  // namespace

COLUMNS(ConfigIdleRewardRecord, id, Chapter, Node, GoldPerMinute, HeroExpPerMinute, AccountExpPerMinute,
        HeroEssenceCooldown, CommonItemCooldown, RareItemCooldown, EpicItemCooldown, LegendaryItemCoolDown,
        ImmortalItemCoolDown, UltimateItemCooldown, BlessingEssenceCooldown, StoneT1, Artifact, itemEvent,
        emblemRegular, emblemSuper, emblemMighty);
TABLE(ConfigIdleReward);
COLUMNS(ConfigIdleChestStageRecord, id, desc, elapsedTime);
TABLE(ConfigIdleChestStage);

int ConfigIdleRewardRecord::GetGoldProfitEach(int minute) const {
    return SaturatedSum(int64_t{minute} * GoldPerMinute, 0);
}
int ConfigIdleRewardRecord::GetHeroExpProfitEach(int minute) const {
    return SaturatedSum(int64_t{minute} * HeroExpPerMinute, 0);
}
int ConfigIdleRewardRecord::GetHeroEssenceProfitEach(int minute) const {
    return Earned(minute, HeroEssenceCooldown);
}
int ConfigIdleRewardRecord::GetBlessingEssenceProfitEach(int minute) const {
    return Earned(minute, BlessingEssenceCooldown);
}
int ConfigIdleRewardRecord::GetItemEventProfitEach(int minute) const { return Earned(minute, itemEvent); }
int ConfigIdleRewardRecord::GetGearsProfitEach(int minute, ItemRarity rarity) const {
    return Earned(minute, GearCooldown(rarity));
}

int ConfigIdleRewardRecord::GearCooldown(ItemRarity rarity) const {
    const int cooldowns[] = {CommonItemCooldown,    RareItemCooldown,     EpicItemCooldown,
                             LegendaryItemCoolDown, ImmortalItemCoolDown, UltimateItemCooldown};
    auto place = static_cast<size_t>(rarity);
    return place < std::size(cooldowns) ? cooldowns[place] : 0;
}

ItemRarity ConfigIdleRewardRecord::GetBestgearRarityPossible() const {
    for (int rarity = 5; rarity > 0; --rarity)
        if (GearCooldown(static_cast<ItemRarity>(rarity)) > 0) return static_cast<ItemRarity>(rarity);
    return ItemRarity::Common;
}

void ConfigIdleReward::RebuildIndex() {
    rewardByStage_.clear();
    for (const ConfigIdleRewardRecord* record : Records()) rewardByStage_.Add(record->Stage(), record);
}

const ConfigIdleRewardRecord* ConfigIdleReward::GetConfigByStage(int stage) const {
    if (const auto* exact = rewardByStage_.Get(stage)) return exact;
    auto rows = Records();
    if (rows.empty()) return nullptr;
    auto later = std::ranges::find_if(rows, [&](auto* record) { return record->Stage() > stage; });
    return later == rows.begin() ? rows[0] : later[-1];
}

const ConfigIdleRewardRecord* ConfigIdleReward::GetNextConfigWithNewGear(int currentStage) const {
    const ConfigIdleRewardRecord* current = GetConfigByStage(currentStage);
    if (!current || current->UltimateItemCooldown > 0) return nullptr;
    for (int rarity = 4; rarity >= 0; --rarity) {
        if (current->GearCooldown(static_cast<ItemRarity>(rarity)) <= 0) continue;
        for (size_t i = static_cast<size_t>(std::max(current->id, 0)); i < Records().size(); ++i)
            if (Records()[i]->GearCooldown(static_cast<ItemRarity>(rarity + 1)) > 0) return Records()[i];
    }
    return nullptr;
}

const ConfigIdleChestStageRecord* ConfigIdleChestStage::GetConfigByTimeElapsed(int64_t time) const {
    auto rows = Records();
    if (rows.empty()) return nullptr;
    auto later = std::ranges::find_if(rows, [&](auto* record) { return record->elapsedTime > time; });
    return later == rows.begin() ? rows[0] : later[-1];
}

}  // namespace talvenor
