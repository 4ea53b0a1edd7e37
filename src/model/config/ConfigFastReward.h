#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct ConfigFastRewardRecord {
    int id = 0;              // FastReward::CurrentIndex before the player takes it
    int consumeMinutes = 0;  // minutes of idle rewards that it brings
    int gemPrice = 0;
};

class ConfigFastReward : public ZKConfigDataTable<ConfigFastRewardRecord, &ConfigFastRewardRecord::id> {
public:
    const ConfigFastRewardRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

}  // namespace talvenor
