#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/Singleton.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class ClientDataPlayer;
enum class CacheDataType : int;
enum class GameMode : int;
enum class LeaderboardType : int;
struct BattleHeroInfo;
struct CacheLeaderboardEntry;
struct ConfigHeroRecord;
struct ElderTreeInfo;
struct EventWorldBossPlayerInfo;
struct HallOfFameBoard;
struct PFBattleLogInfo;
struct PFGrandTournamentTopPlayerInfo;
struct PlayerLeaderboardEntry;
struct PlayerNews;
struct PlayerNotice;
struct PrivateMail;
struct Quest;
struct QuestLineModel;
struct TitleGrandTournament;
struct TitleHallOfFameContent;

/// What the game has fetched beside the player's own data: what is published to everybody, leaderboards,
/// mails and news. There is a source file for each of the groups below.
class PFDataManager : public Singleton<PFDataManager> {
public:
    using Texts = Map<Text, Text>;
    using Kept = std::function<void(bool isKept)>;

    /// Clears the data of a session. Runs by itself when the session ends.
    void ClearAll();

    // --- The account service

    /// Fetches the texts that are published under these keys. `done` gets none if that fails.
    static void GetTitleData(const List<Text>& keys, std::function<void(const Texts&)> done);
    /// Fetches documents of a player. `done` doesn't run if that fails.
    static void GetPlayerPublicData(const Text& playerId, const List<Text>& keys,
                                    std::function<void(const Texts&)> done);
    /// Fetches one of the player's own statistics; -1 when there is none.
    static void GetStatisticsValue(const Text& name, std::function<void(int)> done);

    // --- What the player had before, for screens to compare with

    /// The quests when the player last looked at them.
    std::shared_ptr<QuestLineModel> DailyQuests, WeeklyQuests, ProcessQuests;
    std::shared_ptr<Quest> GetQuest(int questId) const;
    void SetQuest(int questId, int done);

    /// The player's heroes that are better than common, as of the last GetHeroesList; null before that.
    List<ItemRef> playerHeroes;
    void GetHeroesList();
    /// Heroes that the player has got since then and not seen yet.
    List<const ConfigHeroRecord*> cachedGiftHeroes = kEmpty;
    /// Notes a hero that the player didn't have, for the dialog that presents new heroes. Skips common
    /// heroes, and rare ones that weren't summoned alone.
    void AddNewHeroToGift(const ConfigHeroRecord& hero, int summonCount);

    // --- Leaderboards (PFDataManagerLeaderboards.cpp)

    using Board = List<std::shared_ptr<CacheLeaderboardEntry>>;
    /// Boards that the game server keeps. Null when there is none, or when it hasn't been fetched.
    Board GetLeaderboardCache(LeaderboardType type) const;
    void SetLeaderboardCache(CacheDataType type, Board board);
    /// Boards of the account service: the arena's, and that of the castles.
    using PlayerBoard = List<std::shared_ptr<PlayerLeaderboardEntry>>;
    PlayerBoard GetLeaderboard(LeaderboardType type) const { return playerBoards_.Get(type, nullptr); }
    void SetLeaderboard(LeaderboardType type, PlayerBoard board);
    Map<int, std::shared_ptr<EventWorldBossPlayerInfo>> worldBossLeaderboard = kEmpty;  // by rank
    /// The player's own ranks. They count from 0, but from 1 among the lords of castles.
    int ArenaRank = 0, TournamentRank = 0, CastleLordRank = 0;

    /// These clear all boards, or one on which the player has moved.
    void ClearLeaderboards();
    void ClearTowerBoard();
    void ClearCampaignBoard();
    void ClearArenaLeaderboard();

    /// The best player by statistic, such as "stage" or "raceElf".
    Map<Text, std::shared_ptr<CacheLeaderboardEntry>> HallOfFameData = kEmpty;
    void InitHallOfFame();
    /// Null before that player was fetched.
    std::shared_ptr<CacheLeaderboardEntry> BestOf(const HallOfFameBoard& board) const;
    List<std::shared_ptr<TitleHallOfFameContent>> hallOfFameAchivements = kEmpty;
    void ParseHallOfFameData(const Text& json);
    /// Who was first to reach each milestone; null for somebody who isn't on the board any more.
    using Milestones = List<std::pair<int, std::shared_ptr<CacheLeaderboardEntry>>>;
    Map<LeaderboardType, Milestones> hallOfFameEntries = kEmpty;
    void UpdateLeaderboardAchivement(LeaderboardType type, const Board& board, int server);

    /// The items of the world boss that all of the server's players have; 0 before they were fetched.
    int CachedTotalItemWorldBoss = 0;

    // --- News, mails and what the player has looked at (PFDataManagerNews.cpp)

    // Null only when they couldn't be read. Nothing may be saved then, or else it would overwrite what the
    // player has.
    List<std::shared_ptr<PrivateMail>> inboxes;
    List<std::shared_ptr<PlayerNews>> newsRead;  // those of the last seven days
    std::shared_ptr<PlayerNotice> notices;
    /// Reads them from the documents that the account service keeps of the player.
    void ReadDocuments(const Texts& all);
    void ParseInbox(const Text& json);
    /// Fetches the news and sends OnGetNewsTitle.
    void GetTitleNews();
    // These save changes of the members above.
    void UpdateNewsRead(const Kept& done = {}) const;
    void UpdateInbox(const Kept& done = {}) const;
    void UpdateNotices(const Kept& done = {}) const;
    /// True if the player hasn't looked at this month's packs for a hero of his choice.
    bool HasUnseenHeroCustom() const;

    // --- The tournament of a region

    /// The servers of each region; those of one region play a tournament.
    Map<int, List<int>> listRegions = kEmpty;
    int playerRegion = 0;                                                 // 0: not known, or none
    Map<int, std::shared_ptr<TitleGrandTournament>> listGTInfo = kEmpty;  // by region
    Map<int, List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>> listTopPlayersInRegion = kEmpty;
    /// Finds the server's region, fetches its tournament and sends OnUpdateGrandTournamentTitle.
    void ParseRegionGrandTournament(const Text& json, int server);
    using BattleLogs = List<std::shared_ptr<PFBattleLogInfo>>;
    Map<int, Map<int, BattleLogs>> listGTBattleLogsGroupStage = kEmpty;  // by region and match
    /// Null when they haven't been fetched.
    BattleLogs GetBattleLogGroupStageByRegionMatch(int region, int match) const {
        return listGTBattleLogsGroupStage.Get(region).Get(match, nullptr);
    }

    // --- Other players (PFDataManagerOthers.cpp)

    using ProfileFound = std::function<void(const std::shared_ptr<ClientDataPlayer>&)>;
    /// Fetches what others may know of a player; null if that fails.
    void GetPlayerProfile(const Text& playerId, int server, ProfileFound done, bool getArenaFormation = false,
                          bool getGrandTournamentFormation = false);

    using Team = Map<int, std::shared_ptr<BattleHeroInfo>>;  // by place
    using Tree = std::shared_ptr<ElderTreeInfo>;
    /// Fetches the team that a player has saved for a mode, as it fights, and the elder tree that strengthens
    /// it; null when there is none.
    void FetchPlayerBattleData(const Text& playerId, GameMode mode,
                               std::function<void(const Team&, const Tree&)> done);
    /// The same for modes with three teams.
    void FetchPlayerTeamBattleData(const Text& playerId, GameMode mode,
                                   std::function<void(const List<Team>&, const Tree&)> done);

private:
    struct KnownProfile {
        std::shared_ptr<ClientDataPlayer> player;
        bool hasArenaFormation = false, hasGrandTournamentFormation = false;
    };
    struct OpponentTeams {
        List<Team> teams;
        Tree elderTree;
        int64_t fetchedAt = 0;  // Unix seconds
    };
    void Remember(KnownProfile profile);
    void FetchTeams(const Text& playerId, GameMode mode, int count,
                    std::function<void(const List<Team>&, const Tree&)> done);

    std::vector<KnownProfile> playerProfiles_;  // the last ten
    std::map<std::string, OpponentTeams> battleTeams_;
    Map<CacheDataType, Board> boards_ = kEmpty;
    Map<LeaderboardType, PlayerBoard> playerBoards_ = kEmpty;
};

}  // namespace talvenor
