#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// A reward of a spin, with its chance as a fraction of 1.
struct ConfigFortuneSpinRecord {
    int id = 0;
    std::string reward;
    int quantity = 0;
    float rate = 0;
};

class ConfigFortuneSpin : public ZKConfigDataTable<ConfigFortuneSpinRecord, &ConfigFortuneSpinRecord::id> {
public:
    /// Draws a reward. If the chances add up to less than 1, the rest is the chance of 300 gems.
    std::pair<std::string, int> RandomItem() const;
};

}  // namespace talvenor
