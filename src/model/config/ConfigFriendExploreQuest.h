#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/BossItemRate.h"
#include "model/items/ItemRarity.h"

namespace talvenor {

/// A quest on which friends are sent.
struct ConfigFriendExploreQuestRecord {
    int id = 0;
    std::string questName;      // a text key
    int questRarity = 0;        // an ItemRarity
    int duration = 0;           // hours
    std::string defaultReward;  // "item;quantity"
    std::string chestId;
    int stageRequired = 0;
    int64_t powerRequired = 0;
    int maxFriendRequired = 0;
    float bossEncountedRate = 0;

    ItemRarity GetQuestRarity() const { return static_cast<ItemRarity>(questRarity); }
    std::string DefaultItemReward() const;
    int Quantity() const;
};

class ConfigFriendExploreQuest
    : public ZKConfigDataTable<ConfigFriendExploreQuestRecord, &ConfigFriendExploreQuestRecord::id> {
public:
    const ConfigFriendExploreQuestRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

/// A chest that such a quest can bring.
struct ConfigFriendExploreChestRewardRecord {
    int id = 0;
    std::string chestId;
    std::string reward;
    std::string chestName;
    int chestQuantity = 0;
    std::string iconName;

    List<FriendExploreReward> listReward;

    const List<FriendExploreReward>& ListReward() const { return listReward; }
};

class ConfigFriendExploreChestReward
    : public ZKConfigDataTable<ConfigFriendExploreChestRewardRecord,
                               &ConfigFriendExploreChestRewardRecord::chestId> {
public:
    const ConfigFriendExploreChestRewardRecord* GetConfigByChestId(std::string_view chestId) const {
        return GetRecordByIndex(chestId);
    }

protected:
    void RebuildIndex() override;
};

/// The items that a boss drops. Friends may discover the boss on a quest.
struct ConfigFriendExploreBossItemRateRecord {
    int id = 0;  // of the boss
    std::string reward;

    List<BossItemRate> listReward;
    std::vector<std::pair<Text, float>> ListItemRate;  // each item and rate once
    List<Text> ListItemIdAbbr = kEmpty;                // the items that players are shown

    const std::vector<std::pair<Text, float>>& Items() const { return ListItemRate; }
    const List<BossItemRate>& ListReward() const { return listReward; }
};

class ConfigFriendExploreBossItemRate : public ZKConfigDataTable<ConfigFriendExploreBossItemRateRecord,
                                                                 &ConfigFriendExploreBossItemRateRecord::id> {
public:
    const ConfigFriendExploreBossItemRateRecord* GetConfigById(int bossId) const {
        return GetRecordByIndex(bossId);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
