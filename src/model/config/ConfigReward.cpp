#include "model/config/ConfigReward.h"

#include "engine/core/Log.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/items/GiftPack.h"

namespace talvenor {

COLUMNS(ConfigRewardRecord, id, name, stageRewards, rewards);
TABLE(ConfigReward);

void ConfigReward::RebuildIndex() {
    for (ConfigRewardRecord* record : records) record->rewardMap = ReadJson<Map<Text, int>>(record->rewards);
}

const ConfigRewardRecord& ConfigReward::RowOf(std::string_view name) {
    static const ConfigRewardRecord none;
    const auto* row = GameConfigManager::configReward->Find(&ConfigRewardRecord::name, name);
    if (!row) LogError("ConfigReward has no row {}", name);
    return row ? *row : none;
}

GiftPack ConfigReward::Of(std::string_view name, float times) {
    GiftPack pack;
    for (const auto& [id, amount] : RowOf(name).rewardMap)
        AddReward(pack, id, static_cast<int>(static_cast<float>(amount) * times));
    return pack;
}

}  // namespace talvenor
