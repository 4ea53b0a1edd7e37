#pragma once

#include <array>

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// The level at which a hero of a tier and division reaches a power.
struct ConfigHeroPowerMatrixEventRecord {
    int level = 0;
    int tier = 0, division = 0;
    int power = 0;
};

class ConfigHeroPowerMatrixEvent : public ZKConfigDataTable<ConfigHeroPowerMatrixEventRecord> {
public:
    /// Returns the first level that reaches the power, or else the last one. Without a row, it returns 1.
    /// Divisions outside 0 to 3 count as 4.
    static int GetLevel(int tier, int division, int power);

protected:
    void RebuildIndex() override;

private:
    std::array<std::array<std::vector<const ConfigHeroPowerMatrixEventRecord*>, 5>, 6> byTier_;
};

}  // namespace talvenor
