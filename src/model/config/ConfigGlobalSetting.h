#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Limits and rewards that the game doesn't use yet. Only the first row counts.
struct ConfigGlobalSettingRecord {
    int id = 0;
    int maxInventory = 0;
    int gemPriceChangeName = 0;
    int limitAdsReduceTimeChest = 0;
    int limitAdsViewStreakChest = 0;
    int rewardSubscribeFB = 0;
    int rewardSubscribeYouTube = 0;
    int rewardSubscribeReddit = 0;
    int rewardSubscribeTwitter = 0;
    int rewardSubscribeDiscord = 0;
    std::string rewardExp;  // numbers separated by ;
    int limitAdsViewWoodenChest = 0;
    int requiredGuaranteeChest = 0;

    std::vector<int> RewardExp() const;
};

class ConfigGlobalSetting
    : public ZKConfigDataTable<ConfigGlobalSettingRecord, &ConfigGlobalSettingRecord::id> {
public:
    /// Returns the settings, which are all 0 until the table has been read.
    static const ConfigGlobalSettingRecord& Get();
};

}  // namespace talvenor
