#pragma once

#include "engine/values/List.h"
#include "model/config/ZKConfigDataTable.h"
#include "model/items/BossItemRate.h"

namespace talvenor {

enum class ClanRoleType : int;
enum class ClanWarPhase : int;
struct GiftPack;

/// A level of a clan; they ascend by one, from 1.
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
    /// Levels beyond the table count as the last one.
    const ConfigClanRecord* GetConfigByLevel(int level) const;
    /// How many levels a clan gains when its total experience has risen to `expUpdated`.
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

/// A reward for all members once `memberCheckIn` of them have checked in. Rows ascend.
struct ConfigClanCheckInRecord {
    int id = 0;
    int memberCheckIn = 0;
    int clanCoinReward = 0, goldReward = 0;
    std::string catalogId;
};

class ConfigClanCheckIn : public ZKConfigDataTable<ConfigClanCheckInRecord, &ConfigClanCheckInRecord::id> {
public:
    /// By the number of members, in the order of the table.
    static Map<int, GiftPack> GetListCheckInRewards();
    /// The last milestone reached, or else the first one; null if nobody has checked in.
    const ConfigClanCheckInRecord* GetConfigByMemberCheckedIn(int memberCheckedIn) const;
    /// The number of members that the last reached milestone requires, or -1 if none is reached.
    int GetCurrentIdxCheckedIn(int totalCheckedIn) const;
    /// True if the latest check-in reached a milestone. A single check-in never does.
    static bool ChangedUpdateReward(int newCheckedIn);
};

/// A gift that a member's purchase brings to others.
struct ConfigClanGiftRecord {
    int pack = 0;
    int gemReward = 0;
    int candidate = 0;  // how many members get it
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
    int conquestPoint = 0;  // points that the league takes
    float rewardRatio = 0;
};

/// The rules of the clan war; the last row counts.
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

    /// Today's phase, by the weekday in UTC.
    static ClanWarPhase GetCurrentPhase();
    /// These are for the league that a clan's points reach, and 0 below all leagues.
    static float GetRatioByConquestPoint(int conquestPoint);
    static int GetLeagueIdByConquestPoint(int conquestPoint);
    /// The league that a clan's points reach, or the first one below all leagues; null without leagues.
    static const talvenor::ClanWarLeagueConfig* GetLeagueByConquestPoint(int conquestPoint);
    static bool CheckValidTowerDefBase(int tower, int defBase);
    static const talvenor::ClanTowerConfig* GetTowerBase(int tower);

protected:
    void RebuildIndex() override;

private:
    static const ConfigClanWarRecord& Rules();
};

/// What a clan boss may drop.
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
    List<Text> ListItemId = kEmpty;      // each once
    List<Text> ListItemIdAbbr = kEmpty;  // what players are shown

protected:
    void RebuildIndex() override;
};

/// What damage to a clan boss earns. Rows ascend.
struct ConfigClanBossRewardRecord {
    int itemChest = 0;
    int requiredDamage = 0;
    int clanCoinPerBattle = 0, clanCoinPerDay = 0;
    std::string catalogId;
    int goldMileStone = 0;  // the gold at requiredDamage, on which the next row builds
    float goldFactor = 0;   // damage for one gold
};

class ConfigClanBossReward
    : public ZKConfigDataTable<ConfigClanBossRewardRecord, &ConfigClanBossRewardRecord::itemChest> {
public:
    /// The last tier reached, or null.
    const ConfigClanBossRewardRecord* GetConfigByDamage(int64_t damage) const;
    /// The place of the next tier, or -1.
    int GetNextIndexConfigRecordByDamage(int64_t damage) const;
    static int GetGoldRewardByDamage(int64_t damage);
};

}  // namespace talvenor
