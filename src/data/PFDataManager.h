#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "engine/core/Messages.h"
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

/// How to fetch the profile of a player.
struct ProfileOptions {
    bool getArenaFormation = false, getGrandTournamentFormation = false;
    bool showError = false;  // tells the player why the server refuses
    bool showLoading = true;
};

/// Published data, leaderboards, mails, news and other data that the game has fetched. Groups below whose
/// code isn't in PFDataManager.cpp name its file.
class PFDataManager : public Singleton<PFDataManager> {
public:
    using Texts = Map<Text, Text>;
    using SaveCallback = std::function<void(bool isKept)>;

    /// Clears most data of the session. This happens automatically when the session ends.
    void ClearAll();

    // --- The account service

    /// Fetches the texts that are published under these keys. If that fails, `done` gets null.
    static void GetTitleData(const List<Text>& keys, std::function<void(const Texts&)> done);
    /// Fetches documents of a player. If that fails, `done` isn't called.
    static void GetPlayerPublicData(const Text& playerId, const List<Text>& keys,
                                    std::function<void(const Texts&)> done);
    /// Fetches one of the player's own statistics. `done` gets -1 if there is none, or if that fails.
    static void GetStatisticsValue(const Text& name, std::function<void(int)> done);

    // --- Earlier states of the player's data, for screens that show what has changed

    /// The quests as they were before, to show which of them the player has got further with.
    std::shared_ptr<QuestLineModel> DailyQuests, WeeklyQuests, ProcessQuests;
    std::shared_ptr<Quest> GetQuest(int questId) const;
    void SetQuest(int questId, int done);

    /// The player's heroes that are better than common, as of the last call of GetHeroesList. Null before the
    /// first call.
    List<ItemRef> playerHeroes;
    void GetHeroesList();
    /// New heroes of the player, for the dialog that presents them.
    List<const ConfigHeroRecord*> cachedGiftHeroes = kEmpty;
    /// Adds a hero to `cachedGiftHeroes` if `playerHeroes` is known and lacks it. Skips common heroes, and
    /// rare ones unless they were summoned one at a time.
    void AddNewHeroToGift(const ConfigHeroRecord& hero, int summonCount);

    // --- Leaderboards (PFDataManagerLeaderboards.cpp)

    using Board = List<std::shared_ptr<CacheLeaderboardEntry>>;
    /// Returns a leaderboard of the game server, or null if it hasn't been fetched.
    Board GetLeaderboardCache(LeaderboardType type) const;
    void SetLeaderboardCache(CacheDataType type, Board board);
    /// Leaderboards of the account service: for the arena, and for castles.
    using PlayerBoard = List<std::shared_ptr<PlayerLeaderboardEntry>>;
    PlayerBoard GetLeaderboard(LeaderboardType type) const { return playerBoards_.Get(type, nullptr); }
    void SetLeaderboard(LeaderboardType type, PlayerBoard board);
    Map<int, std::shared_ptr<EventWorldBossPlayerInfo>> worldBossLeaderboard = kEmpty;  // by rank
    /// The player's own ranks. ArenaRank and TournamentRank count from 0, and are -1 while they aren't known.
    /// CastleLordRank counts from 1, and is 0 while it isn't known.
    int ArenaRank = -1, TournamentRank = -1, CastleLordRank = 0;

    /// These functions drop fetched leaderboards, so that they are fetched again.
    void ClearLeaderboards();
    void ClearTowerBoard();
    void ClearCampaignBoard();
    void ClearArenaLeaderboard();

    /// The best player for each statistic, such as "stage" or "raceElf".
    Map<Text, std::shared_ptr<CacheLeaderboardEntry>> HallOfFameData = kEmpty;
    void InitHallOfFame();
    /// Returns the best player of a board, or null if none is known.
    std::shared_ptr<CacheLeaderboardEntry> BestOf(const HallOfFameBoard& board) const;
    List<std::shared_ptr<TitleHallOfFameContent>> hallOfFameAchivements = kEmpty;
    void ParseHallOfFameData(const Text& json);
    /// The first player to reach each milestone. The player is null if he isn't on the leaderboard any more.
    using Milestones = List<std::pair<int, std::shared_ptr<CacheLeaderboardEntry>>>;
    Map<LeaderboardType, Milestones> hallOfFameEntries = kEmpty;
    void UpdateLeaderboardAchivement(LeaderboardType type, const Board& board, int server);

    /// How many items of the world boss all players of the server have won together; 0 before it was fetched.
    int CachedTotalItemWorldBoss = 0;

    // --- News, mails and what the player has looked at (PFDataManagerNews.cpp)

    // These are null until they have been read. They must not be saved before that, or else the player's
    // stored data would be overwritten.
    List<std::shared_ptr<PrivateMail>> inboxes;
    List<std::shared_ptr<PlayerNews>> newsRead;  // keeps deleted news, or else they would come again
    std::shared_ptr<PlayerNotice> notices;
    /// Reads mails, read news and notices from the player's documents at the account service.
    void ReadDocuments(const Texts& all);
    void ParseInbox(const Text& json);
    /// Fetches the news. Sends OnGetNewsTitle once they are in `newsRead`.
    void GetTitleNews();
    // These functions save the members above at the account service.
    void UpdateNewsRead(const SaveCallback& done = {}) const;
    void UpdateInbox(const SaveCallback& done = {}) const;
    void UpdateNotices(const SaveCallback& done = {}) const;
    /// Changes and saves what the player has looked at, for example to hide a red dot. Does nothing if the
    /// notices couldn't be read. Sends `saved` once they are saved, for example to update the red dots.
    ///
    ///     data.EditNotices([](PlayerNotice& notices) { notices.firstPurchase = 1; });
    void EditNotices(const std::function<void(PlayerNotice&)>& change, Signal<> saved = {}) const;
    /// Returns true if the player hasn't looked at this month's packs for a hero of his choice.
    bool HasUnseenHeroCustom() const;

    // --- The tournament of a region

    /// The servers of each region. The players of all servers in a region share one tournament.
    Map<int, List<int>> listRegions = kEmpty;
    int playerRegion = 0;                                                 // 0: unknown, or there is none
    Map<int, std::shared_ptr<TitleGrandTournament>> listGTInfo = kEmpty;  // by region
    Map<int, List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>> listTopPlayersInRegion = kEmpty;
    /// Finds the region of the server, fetches its tournament and sends OnUpdateGrandTournamentTitle.
    void ParseRegionGrandTournament(const Text& json, int server);
    using BattleLogs = List<std::shared_ptr<PFBattleLogInfo>>;
    Map<int, Map<int, BattleLogs>> listGTBattleLogsGroupStage = kEmpty;  // by region and match
    /// Returns the battle logs of a match in the group stage, or null if none are known.
    BattleLogs GetBattleLogGroupStageByRegionMatch(int region, int match) const {
        return listGTBattleLogsGroupStage.Get(region).Get(match, nullptr);
    }

    // --- Other players (PFDataManagerOthers.cpp)

    using ProfileFound = std::function<void(const std::shared_ptr<ClientDataPlayer>&)>;
    /// Fetches the public profile of a player. `done` gets null if that fails.
    void GetPlayerProfile(const Text& playerId, int server, ProfileFound done, ProfileOptions options = {});

    using Team = Map<int, std::shared_ptr<BattleHeroInfo>>;  // by place on the board
    using Tree = std::shared_ptr<ElderTreeInfo>;
    /// Fetches the team that a player has saved for a mode, with its heroes as they fight, and the elder tree
    /// that strengthens it. `done` gets null if there is no such team, or if it can't be fetched.
    void FetchPlayerBattleData(const Text& playerId, GameMode mode,
                               std::function<void(const Team&, const Tree&)> done);
    /// Does the same for modes in which a player has three teams.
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

    std::vector<KnownProfile> playerProfiles_;  // the last ten that were fetched
    std::map<std::string, OpponentTeams> battleTeams_;
    Map<CacheDataType, Board> boards_ = kEmpty;
    Map<LeaderboardType, PlayerBoard> playerBoards_ = kEmpty;
};

}  // namespace talvenor
