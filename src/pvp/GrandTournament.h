#pragma once

#include <memory>

#include "battle/BattleResult.h"
#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

struct PFBattleLogInfo;

struct PFGrandTournamentTopPlayerInfo {
    Text playfabId, displayName;
    int level = 0, avatar = 0, powerRating = 0, server = 0, frame = 0;
};

struct GrandTournamentBetInfo {
    int season = 0, match = 0;
    int phase = 0;  // 1: quarter-finals, 2: semi-finals, 3: final
    int idx = -1;   // whom it backs: 0 or 1; -1: nobody yet
    int costGold = 0;
    BattleResult result{};  // for the first player
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> p1, p2;
    bool viewed = false;
};

struct GrandTournamentBetMode {
    List<std::shared_ptr<GrandTournamentBetInfo>> listBetRecord;
    bool checkWinAllBet = false;
};

/// Two players by id, and how it went for the first.
struct PFGrandTournamentPlayerMatchmake {
    int match = 0;
    BattleResult result{};
    Text player1, player2;
};

struct PFGrandTournamentGroup {
    Map<Text, int> listPlayers;
    List<std::shared_ptr<PFGrandTournamentPlayerMatchmake>> matchGroupStage;
};

ENUM(TournamentStatus, int, SETUP_SEASON, GET_TOP_PLAYER, MATCHMAKING, MATCH_PLAYER, PENDING_BATTLE, BATTLE,
     END)

/// A region's tournament, as the servers publish it.
struct TitleGrandTournament {
    using Matches = List<std::shared_ptr<PFGrandTournamentPlayerMatchmake>>;
    using Logs = Map<int, List<std::shared_ptr<PFBattleLogInfo>>>;  // by match

    int season = 0;
    int phase = 0;  // 0: groups, 1: quarter-finals, 2: semi-finals, 3: final
    DateTime timeStartSeason, timeStartGroupStage, timeStartQuarterFinals, timeStartSemiFinalRound,
        timeStartFinalRound;
    DateTime timeBetQuarterFinals, timeBetSemiFinalRound, timeBetFinalRound;
    Text champion;
    bool grantReward = false;
    int manualStop = 0;
    bool finished = false;
    TournamentStatus status{};
    Map<int, std::shared_ptr<PFGrandTournamentGroup>> listMatchGroupStage;
    Matches matchQuarterFinals, matchSemiFinalRound, matchFinalRound;
    Logs listBattleLogsQuarterFinals, listBattleLogsSemiFinalRound, listBattleLogsFinalRound;
    Map<Text, DateTime> championsWinAt;
    List<std::shared_ptr<PFGrandTournamentTopPlayerInfo>> listPlayersHallOfFameLastSeason;
};

}  // namespace talvenor
