#include "model/config/ConfigHallOfFameReward.h"

#include "model/config/Columns.h"

namespace talvenor {
namespace {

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

}  // namespace talvenor
