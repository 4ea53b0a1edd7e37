#include "model/config/ConfigFriendExploreQuest.h"

#include <algorithm>

#include "engine/text/Strings.h"
#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigFriendExploreQuestRecord, id, questName, questRarity, duration, defaultReward, chestId,
        stageRequired, powerRequired, maxFriendRequired, bossEncountedRate);
TABLE(ConfigFriendExploreQuest);
COLUMNS(ConfigFriendExploreChestRewardRecord, id, chestId, reward, chestName, chestQuantity, iconName);
TABLE(ConfigFriendExploreChestReward);
COLUMNS(ConfigFriendExploreBossItemRateRecord, id, reward);
TABLE(ConfigFriendExploreBossItemRate);

std::string ConfigFriendExploreQuestRecord::DefaultItemReward() const {
    return std::string(Split(defaultReward, ';')[0]);
}
int ConfigFriendExploreQuestRecord::Quantity() const {
    std::vector<std::string_view> parts = Split(defaultReward, ';');
    return parts.size() > 1 ? ReadIntOrZero(parts[1]) : 0;
}

void ConfigFriendExploreChestReward::RebuildIndex() {
    for (auto* chest : records) chest->listReward = ReadJson<List<FriendExploreReward>>(chest->reward);
}

void ConfigFriendExploreBossItemRate::RebuildIndex() {
    for (auto* boss : records) {
        boss->listReward = ReadJson<List<BossItemRate>>(boss->reward);
        boss->ListItemRate.clear();
        boss->ListItemIdAbbr = kEmpty;
        for (const BossItemRate& drop : boss->listReward) {
            std::pair item(drop.itemId, drop.dropRate);
            if (!std::ranges::count(boss->ListItemRate, item)) boss->ListItemRate.push_back(item);
            AddToDropsShown(boss->ListItemIdAbbr, drop.itemId);
        }
    }
}

}  // namespace talvenor
