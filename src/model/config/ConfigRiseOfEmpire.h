#pragma once

#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

/// Rewards for acquiring a number of heroes that are at least epic.
struct ConfigRiseOfEmpireRecord {
    int id = 0;
    int epicHeroesNeeded = 0;
    std::string rewards;
    std::string containerTitle;

    Map<Text, int> rewardMap;

    const Map<Text, int>& GetRewards() const { return rewardMap; }
};

class ConfigRiseOfEmpire : public ZKConfigDataTable<ConfigRiseOfEmpireRecord, &ConfigRiseOfEmpireRecord::id> {
public:
    const ConfigRiseOfEmpireRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
