#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/BossItemRate.h"

namespace talvenor {

enum class ClanRoleType : int;
enum class ClanWarPhase : int;
struct GiftPack;

/// A level of a clan. Rows ascend by one level, from 1.
struct ConfigClanRecord {
    int level = 0;
    int cumXP = 0;  // total experience that completes the level
    int maxMember = 0, maxDeputy = 0, maxElder = 0;
    int badgeUnlocked = 0;  // badges below this number are open
    int maxActivityPoint = 0;

    int GetMaxRoleMemberAvalable(ClanRoleType role) const;
};

class ConfigClan : public ZKConfigDataTable<ConfigClanRecord, &ConfigClanRecord::level> {
public:
    /// Returns the row of a level. Levels beyond the table get the last row.
    const ConfigClanRecord* GetConfigByLevel(int level) const;
    /// Returns how many levels a clan gains when its total experience has risen to `expUpdated`.
    static int LevelChangeOnUpdateExp(int currentLevel, int expUpdated);
};

struct ConfigClanBadgeRecord {
    int id = 0;
    std::string icon;
};

class ConfigClanBadge : public ZKConfigDataTable<ConfigClanBadgeRecord, &ConfigClanBadgeRecord::id> {
public:
    const ConfigClanBadgeRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }
};

/// A reward for the members who have checked in, once there are `memberCheckIn` of them. Rows ascend.
struct ConfigClanCheckInRecord {
    int id = 0;
    int memberCheckIn = 0;
    int clanCoinReward = 0, goldReward = 0;
    std::string catalogId;
};

class ConfigClanCheckIn : public ZKConfigDataTable<ConfigClanCheckInRecord, &ConfigClanCheckInRecord::id> {
public:
    /// Returns the rewards by the number of members that they require, in the order of the table.
    static Map<int, GiftPack> GetListCheckInRewards();
    /// Returns the last milestone reached, or else the first one. Null if nobody has checked in.
    const ConfigClanCheckInRecord* GetConfigByMemberCheckedIn(int memberCheckedIn) const;
    /// Returns the number of members that the last reached milestone requires, or -1 if none is reached.
    int GetCurrentIdxCheckedIn(int totalCheckedIn) const;
    /// Returns whether the latest check-in reached a milestone, or false for the first check-in.
    static bool ChangedUpdateReward(int newCheckedIn);
};

/// A gift for clan members when another member has bought a gem pack.
struct ConfigClanGiftRecord {
    int pack = 0;
    int gemReward = 0;
    int candidate = 0;  // how many members can claim it
    std::string icon, tooltip;
};

class ConfigClanGift : public ZKConfigDataTable<ConfigClanGiftRecord, &ConfigClanGiftRecord::pack> {
public:
    const ConfigClanGiftRecord* GetConfigByPack(int id) const { return GetRecordByIndex(id); }
};

struct ClanTowerConfig {
    int tower = 0;
    int conquestPoint = 0;
    int maxBase = 0;  // bases that defend it
};
struct ClanWarLeagueConfig {
    int leagueId = 0;
    int conquestPoint = 0;  // points that a clan needs for the league
    float rewardRatio = 0;
};

/// The rules of the clan war. Only the last row counts.
struct ConfigClanWarRecord {
    int id = 0;
    int clanLevelRequired = 0, clanMemberRequired = 0;
    std::string tower, league;

    List<ClanTowerConfig> clanTowerConfig;
    List<ClanWarLeagueConfig> clanWarLeagueConfig;  // ascending
};

class ConfigClanWar : public ZKConfigDataTable<ConfigClanWarRecord, &ConfigClanWarRecord::id> {
public:
    static int ClanLevelRequired() { return Rules().clanLevelRequired; }
    static int ClanMemberRequired() { return Rules().clanMemberRequired; }
    static const List<talvenor::ClanTowerConfig>& ClanTowerConfig() { return Rules().clanTowerConfig; }
    static const List<talvenor::ClanWarLeagueConfig>& ClanWarLeagueConfig() {
        return Rules().clanWarLeagueConfig;
    }

    /// Returns today's phase, by the weekday in UTC.
    static ClanWarPhase GetCurrentPhase();
    /// These return values of the league that a clan's points reach, or 0 if they reach none.
    static float GetRatioByConquestPoint(int conquestPoint);
    static int GetLeagueIdByConquestPoint(int conquestPoint);
    /// Returns the league that a clan's points reach, or else the first one. Null if there are no leagues.
    static const talvenor::ClanWarLeagueConfig* GetLeagueByConquestPoint(int conquestPoint);
    static bool CheckValidTowerDefBase(int tower, int defBase);
    static const talvenor::ClanTowerConfig* GetTowerBase(int tower);

protected:
    void RebuildIndex() override;

private:
    static const ConfigClanWarRecord& Rules();
};

/// An item that a clan boss may drop.
struct ConfigClanBossItemRateRecord {
    int id = 0;
    std::string itemId;
    int quantity = 0;
    float dropRate = 0;
};

class ConfigClanBossItemRate
    : public ZKConfigDataTable<ConfigClanBossItemRateRecord, &ConfigClanBossItemRateRecord::id> {
public:
    const ConfigClanBossItemRateRecord* GetConfigById(int id) const { return GetRecordByIndex(id); }

    std::vector<std::pair<std::string, float>> ListItems;
    List<Text> ListItemId = kEmpty;      // each item once
    List<Text> ListItemIdAbbr = kEmpty;  // the items that players are shown

protected:
    void RebuildIndex() override;
};

/// The rewards for an amount of damage to a clan boss. Rows ascend.
struct ConfigClanBossRewardRecord {
    int itemChest = 0;
    int requiredDamage = 0;
    int clanCoinPerBattle = 0, clanCoinPerDay = 0;
    std::string catalogId;
    int goldMileStone = 0;  // the next row adds gold to this, and the best member of the day gets half of it
    float goldFactor = 0;   // damage that earns one gold
};

class ConfigClanBossReward
    : public ZKConfigDataTable<ConfigClanBossRewardRecord, &ConfigClanBossRewardRecord::itemChest> {
public:
    /// Returns the last tier that the damage reaches, or null.
    const ConfigClanBossRewardRecord* GetConfigByDamage(int64_t damage) const;
    /// Returns the index of the next tier, or -1 if there is none.
    int GetNextIndexConfigRecordByDamage(int64_t damage) const;
    static int GetGoldRewardByDamage(int64_t damage);
};

}  // namespace talvenor
