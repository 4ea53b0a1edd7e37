#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// What players get for something that has no table of its own.
struct ConfigRewardRecord {
    int id = 0;
    std::string name;      // what for, such as "CLAN_CHECK_IN"
    int stageRewards = 0;  // how many times the gold and elixir of the player's stage; only in the dungeon
    std::string rewards;

    Map<Text, int> rewardMap;  // amounts by currency or item
};

class ConfigReward : public ZKConfigDataTable<ConfigRewardRecord, &ConfigRewardRecord::id> {
public:
    /// Returns the row with this name. If there is none, it returns one without rewards.
    static const ConfigRewardRecord& RowOf(std::string_view name);
    /// Returns the currencies and items of a row, `times` as many.
    static GiftPack Of(std::string_view name, float times = 1);

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
