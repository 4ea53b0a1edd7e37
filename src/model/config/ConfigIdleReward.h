#pragma once

#include "model/config/ZKConfigDataTable.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// What the idle heroes earn at a campaign stage. A cooldown is the number of seconds that one piece takes. A
/// reward with a cooldown of 0 doesn't drop.
struct ConfigIdleRewardRecord {
    int id = 0;
    int Chapter = 0, Node = 0;
    int GoldPerMinute = 0;
    int HeroExpPerMinute = 0;
    int AccountExpPerMinute = 0;
    int HeroEssenceCooldown = 0;
    int CommonItemCooldown = 0;
    int RareItemCooldown = 0;
    int EpicItemCooldown = 0;
    int LegendaryItemCoolDown = 0;
    int ImmortalItemCoolDown = 0;
    int UltimateItemCooldown = 0;
    int BlessingEssenceCooldown = 0;
    int StoneT1 = 0;
    int Artifact = 0;
    int itemEvent = 0;
    int emblemRegular = 0, emblemSuper = 0, emblemMighty = 0;

    int Stage() const { return Chapter * 100 + Node; }
    int GetGoldProfitEach(int minute) const;
    int GetHeroExpProfitEach(int minute) const;
    int GetHeroEssenceProfitEach(int minute) const;
    int GetBlessingEssenceProfitEach(int minute) const;
    int GetItemEventProfitEach(int minute) const;
    int GetGearsProfitEach(int minute, ItemRarity rarity) const;
    ItemRarity GetBestgearRarityPossible() const;

private:
    int GearCooldown(ItemRarity rarity) const;
    friend class ConfigIdleReward;
};

class ConfigIdleReward : public ZKConfigDataTable<ConfigIdleRewardRecord, &ConfigIdleRewardRecord::id> {
public:
    /// Returns the row of the last stage up to this one. The first row also covers earlier stages. Null if
    /// the table is empty.
    const ConfigIdleRewardRecord* GetConfigByStage(int stage) const;
    /// Returns the next row whose gear is a rarity better than any of this stage, or null.
    const ConfigIdleRewardRecord* GetNextConfigWithNewGear(int currentStage) const;

protected:
    void RebuildIndex() override;

private:
    Map<int, const ConfigIdleRewardRecord*> rewardByStage_;
};

/// How the idle chest looks, by the seconds since it was emptied. Rows ascend.
struct ConfigIdleChestStageRecord {
    int id = 0;
    std::string desc;
    int64_t elapsedTime = 0;
};

class ConfigIdleChestStage
    : public ZKConfigDataTable<ConfigIdleChestStageRecord, &ConfigIdleChestStageRecord::id> {
public:
    /// Returns the look of the chest after this time, or null if the table is empty.
    const ConfigIdleChestStageRecord* GetConfigByTimeElapsed(int64_t time) const;
};

}  // namespace talvenor
