#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigFastRewardRecord {
    int id = 0;              // how many the player took before
    int consumeMinutes = 0;  // of idle rewards
    int gemPrice = 0;
};

class ConfigFastReward : public ZKConfigDataTable<ConfigFastRewardRecord, &ConfigFastRewardRecord::id> {
public:
    const ConfigFastRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
