#include "model/config/ConfigCollectKeyReward.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigCollectKeyRewardRecord, id, itemId, quantity, maxReward, stageRequired, floorRequired,
        rewardType);
TABLE(ConfigCollectKeyReward);

void ConfigCollectKeyReward::RebuildIndex() {
    listRewardCommon.clear();
    listRewardRegular.clear();
    listRewardUltimate.clear();
    for (const ConfigCollectKeyRewardRecord* reward : Records()) {
        if (!reward->IsDesireReward()) listRewardCommon.push_back(reward);
        if (reward->IsRegularReward()) listRewardRegular.push_back(reward);
        if (reward->IsUltimateReward()) listRewardUltimate.push_back(reward);
    }
}

const ConfigCollectKeyRewardRecord* ConfigCollectKeyReward::GetConfigByItemId(int floor,
                                                                              std::string_view itemId) const {
    if (floor % 10 == 0)
        for (const Rewards* list : {&listRewardUltimate, &listRewardRegular})
            for (const ConfigCollectKeyRewardRecord* reward : *list)
                if (reward->itemId == itemId) return reward;
    return Find(&ConfigCollectKeyRewardRecord::itemId, itemId);
}

ConfigCollectKeyReward::Rewards ConfigCollectKeyReward::GetListConfigUltimateByFloor(int floor) const {
    Rewards ofFloor;
    for (const ConfigCollectKeyRewardRecord* reward : listRewardUltimate)
        if (reward->floorRequired == floor) ofFloor.push_back(reward);
    return ofFloor.empty() && floor != 10 ? GetListConfigUltimateByFloor(10) : ofFloor;
}

}  // namespace talvenor
