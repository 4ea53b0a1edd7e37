#include "model/config/ConfigTrailAscension.h"

#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

COLUMNS(ConfigTrailAscensionRecord, month, reward, enemyFormation);
TABLE(ConfigTrailAscension);
COLUMNS(ConfigTrailAscensionUltimateRewardRecord, id, unlockedAt, choiceRewards);
TABLE(ConfigTrailAscensionUltimateReward);

void ConfigTrailAscension::RebuildIndex() {
    for (ConfigTrailAscensionRecord* month : records) {
        month->listFloorEnemies = ReadJson<List<AscensionEnemyInfo>>(month->enemyFormation);
        month->listFloorRewards = ReadJson<List<AscensionRewardInfo>>(month->reward);
    }
}

const ConfigTrailAscensionRecord* ConfigTrailAscension::ThisMonth() const {
    return GetRecordByIndex(UtcTime::Now().Month());
}

const AscensionRewardInfo* ConfigTrailAscension::GetListRewardsByFloor(int floor,
                                                                       std::optional<DateTime> day) const {
    const ConfigTrailAscensionRecord* month = day ? GetRecordByIndex(day->Month()) : ThisMonth();
    return month ? FindBy(month->listFloorRewards, &AscensionRewardInfo::floor, floor) : nullptr;
}

const AscensionEnemyInfo* ConfigTrailAscension::GetEnemyInfoByFloor(int floor) const {
    const ConfigTrailAscensionRecord* month = ThisMonth();
    return month ? FindBy(month->listFloorEnemies, &AscensionEnemyInfo::floor, floor) : nullptr;
}

void ConfigTrailAscensionUltimateReward::RebuildIndex() {
    for (ConfigTrailAscensionUltimateRewardRecord* record : records)
        record->ListChoiceRewards = record->choiceRewards.empty()
                                        ? List<CustomItemReward>(kEmpty)
                                        : ReadJson<List<CustomItemReward>>(record->choiceRewards);
}

bool ConfigTrailAscensionUltimateRewardRecord::IsUnlocked(int playerStage) const {
    return unlockedAt <= GameConfigManager::configCampaignChapter->GetStageToFight(playerStage);
}

std::vector<const ConfigTrailAscensionUltimateRewardRecord*>
ConfigTrailAscensionUltimateReward::GetConfigRewardUnlocked(int playerStage) const {
    std::vector<const ConfigTrailAscensionUltimateRewardRecord*> unlocked;
    for (const ConfigTrailAscensionUltimateRewardRecord* record : Records())
        if (record->IsUnlocked(playerStage)) unlocked.push_back(record);
    return unlocked;
}

}  // namespace talvenor
