#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "foundation/Singleton.h"

namespace talvenor {

struct CacheLeaderboardEntry;
struct PFGrandTournamentTopPlayerInfo;
struct PlayerNews;
struct PlayerNotice;
struct PrivateMail;
struct TitleGrandTournament;
struct TitleHallOfFameContent;

/// What the account service keeps beside the player's own data.
class PFDataManager : public Singleton<PFDataManager> {
public:
    /// Forgets what belongs to one session; happens by itself when that ends.
    void ClearAll();

    List<std::shared_ptr<PrivateMail>> inboxes = kEmpty;
    List<std::shared_ptr<PlayerNews>> newsRead = kEmpty;  // those of the last seven days
    std::shared_ptr<PlayerNotice> notices;                // null until they are there
    void ParseInbox(const Text& json);
    /// Fetches the news and sends OnGetNewsTitle.
    void GetTitleNews();

    /// The best player by statistic, such as "stage" or "raceElf".
    Map<Text, std::shared_ptr<CacheLeaderboardEntry>> HallOfFameData = kEmpty;
    List<std::shared_ptr<TitleHallOfFameContent>> hallOfFameAchivements = kEmpty;
    void InitHallOfFame();
    void ParseHallOfFameData(const Text& json);

    /// The items of the world boss that all of the server's players have; 0 before somebody asked.
    int CachedTotalItemWorldBoss = 0;

    /// The servers of each region; those of one region play a tournament.
    Map<int, List<int>> listRegions = kEmpty;
    int playerRegion = 0;  // 0: not known, or none
    int gtSeason = 0;
    Map<int, std::shared_ptr<TitleGrandTournament>> listGTInfo = kEmpty;  // by region
    Map<int, List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>>> listTopPlayersInRegion = kEmpty;
    /// Finds the server's region, fetches its tournament and sends OnUpdateGrandTournamentTitle.
    void ParseRegionGrandTournament(const Text& json, int server);
};

}  // namespace talvenor
