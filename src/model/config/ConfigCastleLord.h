#pragma once

#include "engine/math/Vector.h"
#include "engine/values/DateTime.h"
#include "model/config/EnemyTeam.h"
#include "model/config/ZKConfigDataTable.h"

namespace talvenor {

struct GiftPack;

/// A castle of the world map that players conquer.
struct ConfigCastleLordRecord {
    int id = 0;  // the chapter beside which it stands
    std::string worldmapPos;
    int unlockStage = 0;
    int famePointPerMin = 0;
    std::string resource;
    std::string _perkList;
    int maxTimePerkSlot = 0;
    std::string enemyFormation1, enemyFormation2, enemyFormation3;
    std::string gearId1, gearId2, gearId3;
    std::string botReward;

    Map<Text, Text> dictResource;  // item and rate
    List<int> perkList;
    HeroTeams dictFormation = kEmpty;  // by number, 0 to 2; without empty teams
    Map<Text, int> dictBotReward;

    Vector2 GetPos() const;
    std::string GetKeyName() const;
};

class ConfigCastleLord : public ZKConfigDataTable<ConfigCastleLordRecord, &ConfigCastleLordRecord::id> {
public:
    const ConfigCastleLordRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

protected:
    void RebuildIndex() override;
};

struct ConfigCastleLordPerkRecord {
    int id = 0;
    int battles = 0;  // how many it lasts; 0: for ever
    int famePoint = 0;

    std::string GetDescription() const;
};

class ConfigCastleLordPerk
    : public ZKConfigDataTable<ConfigCastleLordPerkRecord, &ConfigCastleLordPerkRecord::id> {
public:
    const ConfigCastleLordPerkRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

struct ConfigCastleLordSettingsRecord {
    int id = 0;
    std::string startDay;  // of a season: "Monday"
    int duration = 0, offTime = 0;

    /// Returns when the next such day begins by the device's calendar. It may be today.
    DateTime GetTimeUntilInitDay() const;
};

class ConfigCastleLordSettings
    : public ZKConfigDataTable<ConfigCastleLordSettingsRecord, &ConfigCastleLordSettingsRecord::id> {
public:
    const ConfigCastleLordSettingsRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

struct ConfigCastleStoreRecord {
    int id = 0;
    std::string itemId;
    int amount = 0;
    int famePoint = 0, gem = 0;  // two prices, of which the player pays one
};

class ConfigCastleStore : public ZKConfigDataTable<ConfigCastleStoreRecord, &ConfigCastleStoreRecord::id> {
public:
    const ConfigCastleStoreRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
    const ConfigCastleStoreRecord* GetConfigByItemId(std::string_view itemId) const {
        return Find(&ConfigCastleStoreRecord::itemId, itemId);
    }
};

/// The rewards for a rank among the castle lords.
struct ConfigCastleLordLeaderboardRewardRecord {
    int id = 0;
    int rank = 0;
    std::string dailyReward, seasonReward;

    Map<Text, int> dictDailyReward = kEmpty, dictSeasonReward = kEmpty;

    const Map<Text, int>& GetDictDailyReward() const { return dictDailyReward; }
    const Map<Text, int>& GetDictSeasonReward() const { return dictSeasonReward; }
    GiftPack GetGiftPackDaily() const;
    GiftPack GetGiftPackSeason() const;

    // These return text keys.
    std::string GetKeyContainerDaily() const;
    std::string GetKeyContainerSeason() const;
    std::string GetKeyDailyTitle() const;
    std::string GetKeyDailyDesc() const;
    std::string GetKeySeasonTitle() const;
    std::string GetKeySeasonDesc() const;
};

class ConfigCastleLordLeaderboardReward
    : public ZKConfigDataTable<ConfigCastleLordLeaderboardRewardRecord,
                               &ConfigCastleLordLeaderboardRewardRecord::rank> {
public:
    const ConfigCastleLordLeaderboardRewardRecord* GetConfigByRank(int rank) const {
        return GetRecordByIndex(rank);
    }

protected:
    void RebuildIndex() override;
};

}  // namespace talvenor
