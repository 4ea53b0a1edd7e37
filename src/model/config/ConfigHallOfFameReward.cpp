#include "model/config/ConfigHallOfFameReward.h"

#include "model/config/Columns.h"
#include "model/pvp/HallOfFameRewardType.h"

namespace talvenor {
namespace {

// In the order of HallOfFameRewardType.
using Threshold = int ConfigHallOfFameRewardRecord::*;
using Steps = ConfigHallOfFameReward::Steps ConfigHallOfFameReward::*;
constexpr std::pair<Threshold, Steps> kKinds[] = {
    {&ConfigHallOfFameRewardRecord::elf, &ConfigHallOfFameReward::elfReward},
    {&ConfigHallOfFameRewardRecord::undead, &ConfigHallOfFameReward::undeadReward},
    {&ConfigHallOfFameRewardRecord::goblin, &ConfigHallOfFameReward::goblinReward},
    {&ConfigHallOfFameRewardRecord::human, &ConfigHallOfFameReward::humanReward},
    {&ConfigHallOfFameRewardRecord::beast, &ConfigHallOfFameReward::beastReward},
    {&ConfigHallOfFameRewardRecord::campaign, &ConfigHallOfFameReward::campaignReward},
    {&ConfigHallOfFameRewardRecord::tower, &ConfigHallOfFameReward::towerReward}};

bool IsKind(HallOfFameRewardType type) { return static_cast<size_t>(type) < std::size(kKinds); }

}  // namespace

COLUMNS(ConfigHallOfFameRewardRecord, id, elf, undead, goblin, human, beast, campaign, tower, gemReward);
TABLE(ConfigHallOfFameReward);

void ConfigHallOfFameReward::RebuildIndex() {
    for (const auto& [threshold, steps] : kKinds) {
        (this->*steps).clear();
        for (const ConfigHallOfFameRewardRecord* record : Records())
            if (record->*threshold > 0) (this->*steps).emplace_back(record->*threshold, record->gemReward);
    }
}

int ConfigHallOfFameReward::GetIdByTypeValue(HallOfFameRewardType type, int value) const {
    if (!IsKind(type)) return -1;
    auto rows = Records();
    for (size_t i = rows.size(); i-- > 0;) {
        int threshold = rows[i]->*kKinds[static_cast<size_t>(type)].first;
        if (threshold == 0) continue;
        if (type == HallOfFameRewardType::Campaign ? value > threshold : value >= threshold)
            return rows[i]->id;
    }
    return -1;
}

std::pair<int, int> ConfigHallOfFameReward::GetPointRewardByIndex(HallOfFameRewardType type, int idx) const {
    if (!IsKind(type)) return {-1, 0};
    const auto& steps = this->*kKinds[static_cast<size_t>(type)].second;
    return idx >= 0 && static_cast<size_t>(idx) < steps.size() ? steps[idx] : std::pair(-1, 0);
}

}  // namespace talvenor
