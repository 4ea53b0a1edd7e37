#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A VIP level and what it brings.
struct ConfigVipRecord {
    int level = 0;
    int deltaXP = 0;  // experience from the previous level to this one
    int cumXP = 0;    // total experience for this level
    std::string idOfItems, quantityOfItems;
    int afkGoldBonus = 0, afkHeroXP = 0;
    int fastRewardCount = 0;
    int freeArenaTicket = 0;
    int afkCumTime = 0;
    int bountyNormalQuest = 0, bountyEliteQuest = 0;
    int unlockAutoFillBounty = 0, unlockFastReward = 0, unlockX2Speed = 0;
    int goldDungeonTrial = 0, coinDungeonTrial = 0;
    int bonusDesiredSummon = 0;
    int dailyTicketCastleLord = 0;

    List<Text> IdOfItems;
    List<int> QuantityOfItems;

    /// Returns the gift for reaching the level.
    GiftPack GetGiftPack() const;
};

class ConfigVip : public ZKConfigDataTable<ConfigVipRecord, &ConfigVipRecord::level> {
public:
    const ConfigVipRecord* GetConfigRecordByLevel(int level) const { return GetRecordByIndex(level); }
    /// Returns whether players of this level have fast rewards at all.
    static bool HasFastRewards(int level);
    /// Returns the total experience of each level.
    static std::vector<int> TreeXP();

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
