#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// The reward for a number of players who accepted an invitation or a friend request.
struct ConfigReferralRewardRecord {
    int id = 0;
    int gem = 0, gold = 0, heroEssence = 0;
    std::string itemId;
    int itemQuantity = 0;
    std::string rewardId;
    int numInviteRequire = 0;

    GiftPack GenerateGiftPack() const;
};

class ConfigReferralReward
    : public ZKConfigDataTable<ConfigReferralRewardRecord, &ConfigReferralRewardRecord::id> {
public:
    const ConfigReferralRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigReferralRewardRecord* GetConfigByRewardId(std::string_view rewardId) const {
        return Find(&ConfigReferralRewardRecord::rewardId, rewardId);
    }
};

}  // namespace talvenor
