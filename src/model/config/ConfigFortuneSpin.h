#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Rewards of a spin, with their chance as a fraction of 1.
struct ConfigFortuneSpinRecord {
    int id = 0;
    std::string reward;
    int quantity = 0;
    float rate = 0;
};

class ConfigFortuneSpin : public ZKConfigDataTable<ConfigFortuneSpinRecord, &ConfigFortuneSpinRecord::id> {
public:
    /// Draws a reward. It is 300 gems if the chances add up to less than what is drawn.
    std::pair<std::string, int> RandomItem() const;
};

}  // namespace talvenor
