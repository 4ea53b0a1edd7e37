#include "model/config/ConfigHallOfFameReward.h"

#include "model/config/Columns.h"
#include "model/pvp/HallOfFameRewardType.h"

namespace talvenor {
namespace {

using Threshold = int ConfigHallOfFameRewardRecord::*;
using Steps = ConfigHallOfFameReward::Steps ConfigHallOfFameReward::*;
// In the order of HallOfFameRewardType.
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

bool ConfigHallOfFameReward::IsReached(HallOfFameRewardType type, int threshold, int value) {
    return type == HallOfFameRewardType::Campaign ? value > threshold : value >= threshold;
}

int ConfigHallOfFameReward::GetIdByTypeValue(HallOfFameRewardType type, int value) const {
    if (!IsKind(type)) return -1;
    const Threshold threshold = kKinds[static_cast<size_t>(type)].first;
    int id = -1;
    for (const ConfigHallOfFameRewardRecord* record : Records())
        if (record->*threshold != 0 && IsReached(type, record->*threshold, value)) id = record->id;
    return id;
}

std::pair<int, int> ConfigHallOfFameReward::GetPointRewardByIndex(HallOfFameRewardType type, int idx) const {
    if (!IsKind(type)) return {-1, 0};
    const Steps& steps = this->*kKinds[static_cast<size_t>(type)].second;
    return idx >= 0 && static_cast<size_t>(idx) < steps.size() ? steps[idx] : std::pair(-1, 0);
}

}  // namespace talvenor
