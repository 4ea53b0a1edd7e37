#include "model/config/ConfigWorldBossReward.h"

#include "engine/math/Numbers.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigWorldBossRewardRecord, id, requiredPercent, catalogId, amount);
TABLE(ConfigWorldBossReward);
TABLE(ConfigLunarBossReward);
TABLE(ConfigNagaBossReward);
COLUMNS(ConfigWorldBossIndividualRewardRecord, id, requiredPoint, catatlogId);
TABLE(ConfigWorldBossIndividualReward);
COLUMNS(ConfigWorldBossServerRewardRecord, id, requiredPoint, catatlogId, totalRequired);
TABLE(ConfigWorldBossServerReward);

const ConfigWorldBossRewardRecord* BossRewardTable::GetConfigByPercentDealt(float percent) const {
    const ConfigWorldBossRewardRecord* reached = nullptr;
    for (size_t i = 1; i < Records().size(); ++i)
        if (Records()[i]->requiredPercent <= percent) reached = Records()[i];
    return reached;
}

int BossRewardTable::GetNextIndexConfigByPercentDealt(float percent) const {
    for (size_t i = 1; i < Records().size(); ++i)
        if (Records()[i]->requiredPercent > percent) return static_cast<int>(i);
    return Records().empty() ? -1 : 0;
}

int BossRewardTable::GetGoldRewardByPercentDealt(float percent) const {
    if (Records().empty()) return 0;
    const ConfigWorldBossRewardRecord& rate = *Records()[0];
    return RoundHalfEven(percent / rate.requiredPercent * static_cast<float>(rate.amount));
}

void ConfigWorldBossIndividualReward::RebuildIndex() {
    for (auto* record : records) record->ListReward = ReadJson<Map<Text, int>>(record->catatlogId);
}
void ConfigWorldBossServerReward::RebuildIndex() {
    for (auto* record : records) record->ListReward = ReadJson<Map<Text, int>>(record->catatlogId);
}

}  // namespace talvenor
