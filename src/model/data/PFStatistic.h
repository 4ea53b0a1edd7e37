#pragma once

#include <string>
#include <string_view>

#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct SyncPlayerDataReceipt;

/// A player's statistics: how far he has come, and counters of all kinds.
class PFStatistic {
public:
    virtual ~PFStatistic() = default;

    int Server = 0, OldServer = 0;
    int Level = 1, Exp = 0;
    int Rank = 0, RankPoint = 0, ChestPoint = 0;  // nothing sets these
    int Stage = 101;                              // reached in the campaign: chapter * 100 + node
    int Offline14dOrMore = 0;
    int TowerLevel = 1, TowerLevelBeast = 1, TowerLevelElf = 1, TowerLevelGoblin = 1, TowerLevelHuman = 1,
        TowerLevelUndead = 1;
    int RenameCount = 0;
    int VipExp = 0, VipLevel = 0, VipReward = 0;  // VipReward has a bit for each level claimed
    int Avatar = 1, Frame = 0;
    int DailyDeal = 0, ClanStore = 0, SummonToken = 0, Barrack = 0, TournamentStore = 0, ChallengerStore = 0;
    int LadderPoint = 0, TournamentPoint = 0;
    int PowerArena = 0, PowerCampaign = 0, PowerTower = 0, PowerTournament = 0, PowerGrandTournament = 0,
        PowerLostSigil = 0;
    int UnlockGameFeatures = 0;
    int SpendMoney = 0;  // US dollars
    int Summon10 = 0, PeakArenaRank = 0, LuckLegendary = 0, GrandLuckLegendary = 0;
    int LeaderboardServerChanged = 0;
    int RaceElfPoint = 0, RaceUndeadPoint = 0, RaceGoblinPoint = 0, RaceHumanPoint = 0, RaceBeastPoint = 0;
    int Status = 0;
    int CheckedIn = 0, HighestDamageKOL = 0, HighestDamageQOD = 0;
    int WinChampion = 0;
    int ElderLevel = 0, ElderExp = 0, ElderSP = 0;
    int NumFriend = 0;
    int AccumulatedFamePoint = 0, CurrentFamePoint = 0;

    int GetCurrentChapter() const { return Stage / 100; }
    /// Returns true from chapter 2 on. Before that, a player may only be having a look at the game.
    static constexpr bool IsVerifiedAt(int stage) { return stage > 200; }
    int GetCurrentChapterNode() const { return Stage % 100; }

    /// Imports the account service's statistics. If a stage, a floor, or arena or tournament points come from
    /// several servers, the highest counts.
    void ImportFromPlayFab(const Map<Text, int>& statistics);
    /// Applies the statistics that have changed, if there are any.
    void Sync(const SyncPlayerDataReceipt& receipt);
    virtual void Sync(const Map<Text, int>& statistics);
    void SetValueStatisticLeaderboard(std::string_view name, int value, bool importFromPlayFab);

    // A game server's own leaderboards have names such as "stage_12".
    static constexpr int MAX_SERVER_USED_OLD_KEY_STAT = 26;  // later servers share most leaderboards
    static bool IsStatisticLeaderboard(std::string_view name);
    static std::string GetKeyStatisticLeaderboardByServer(std::string_view name, int server);
    std::string KEY_STAGE() const { return KeyOfOwnServer("stage"); }
    std::string KEY_LADDER_POINT() const { return KeyOfOwnServer("ladderPoint"); }
    std::string KEY_TOURNAMENT_POINT() const { return KeyOfOwnServer("tournamentPoint"); }
    std::string KEY_RACE_ELF() const { return KeyOfOwnServer("raceElf"); }
    std::string KEY_RACE_UNDEAD() const { return KeyOfOwnServer("raceUndead"); }
    std::string KEY_RACE_GOBLIN() const { return KeyOfOwnServer("raceGoblin"); }
    std::string KEY_RACE_HUMAN() const { return KeyOfOwnServer("raceHuman"); }
    std::string KEY_RACE_BEAST() const { return KeyOfOwnServer("raceBeast"); }
    std::string KEY_TOWER() const { return KeyOfOwnServer("towerLevel"); }
    std::string KEY_TOWER_BEAST() const { return KeyOfOwnServer("towerLevelBeast"); }
    std::string KEY_TOWER_ELF() const { return KeyOfOwnServer("towerLevelElf"); }
    std::string KEY_TOWER_GOBLIN() const { return KeyOfOwnServer("towerLevelGoblin"); }
    std::string KEY_TOWER_HUMAN() const { return KeyOfOwnServer("towerLevelHuman"); }
    std::string KEY_TOWER_UNDEAD() const { return KeyOfOwnServer("towerLevelUndead"); }
    std::string KEY_STATUS() const { return KeyOfOwnServer("status"); }
    static std::string KEY_ACCUMULATED_FAME_POINT() { return "AccumulatedFamePoint"; }

    /// Returns a statistic by its name. A missing one gets a default value, such as 1000 for ladder points.
    static int GetValueFromStatisticValue(const Map<Text, int>& statistics, std::string_view name);

protected:
    /// Returns the member that holds a statistic, or null for an unknown name.
    static int PFStatistic::*MemberOf(std::string_view name);

private:
    std::string KeyOfOwnServer(std::string_view name) const {
        return GetKeyStatisticLeaderboardByServer(name, Server);
    }
};

}  // namespace talvenor
