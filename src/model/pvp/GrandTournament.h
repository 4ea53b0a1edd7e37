#pragma once

#include <memory>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

struct PFBattleLogInfo;

constexpr int kGrandTournamentLevel = 240;  // every hero fights at this level

struct PFGrandTournamentTopPlayerInfo {
    Text playfabId, displayName;
    int level = 0, avatar = 0, powerRating = 0, server = 0, frame = 0;
};

struct GrandTournamentBetInfo {
    int season = 0, match = 0;
    int phase = 0;  // 1: quarter-finals, 2: semi-finals, 3: final
    int idx = -1;   // the player it backs, 0 or 1; -1: not placed, the match is only offered
    int costGold = 0;
    BattleResult result = BattleResult::NONE;  // for the first player
    std::shared_ptr<PFGrandTournamentTopPlayerInfo> p1, p2;
    bool viewed = false;

    bool IsPlaced() const { return idx >= 0; }
    /// Returns whether the bet was right. Only valid once there is a result.
    bool IsWon() const { return idx == (result == BattleResult::WIN ? 0 : 1); }
    /// Returns the gold that a bet costs a player at campaign stage `stage`.
    static int StakeAt(int stage);
};

struct GrandTournamentBetMode {
    List<std::shared_ptr<GrandTournamentBetInfo>> listBetRecord;
    bool checkWinAllBet = false;
};

/// A match between two players, given by their ids. The result is that of the first.
struct PFGrandTournamentPlayerMatchmake {
    int match = 0;
    BattleResult result = BattleResult::NONE;
    Text player1, player2;

    bool IsFinished() const { return result != BattleResult::NONE; }
    /// Returns whether a player may bet on one side, 0 or 1. Nobody may bet on his own opponent, because he
    /// could lose on purpose.
    bool AllowsBet(const Text& better, int idx) const { return (idx == 0 ? player2 : player1) != better; }
};

struct PFGrandTournamentGroup {
    Map<Text, int> listPlayers;
    List<std::shared_ptr<PFGrandTournamentPlayerMatchmake>> matchGroupStage;

    /// Returns a match of the group, or null if the group doesn't have it.
    std::shared_ptr<PFGrandTournamentPlayerMatchmake> Find(int match) const;
};

ENUM(TournamentStatus, int, SETUP_SEASON, GET_TOP_PLAYER, MATCHMAKING, MATCH_PLAYER, PENDING_BATTLE, BATTLE,
     END)

/// A season of a region's tournament.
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

    bool IsEndSeason() const { return finished || season == 0 || status == TournamentStatus::END; }
    bool IsStartingTournament() const;
    // These return when bets on a phase open, and when its battles begin, which closes the bets. Unset for
    // the groups.
    DateTime GetDateTimeBetByPhase(int ofPhase) const;
    DateTime GetDateTimeStartByPhase(int ofPhase) const;
    /// Returns whether bets on the current phase are open.
    bool IsBetOpen() const;
    // These return when the battles of the current phase begin (in the groups, those of today), and when the
    // teams for them are locked. Both are in the past if no battles are planned.
    DateTime GetTimeOfBattles() const;
    DateTime GetTimeOfLock() const;
    /// Returns whether participants may change their teams now.
    bool CanSetTeams() const;

    // These leave out the matches of the groups.
    Matches GetListMatchInfoByPhase() const { return MatchesOf(phase); }
    std::shared_ptr<PFGrandTournamentPlayerMatchmake> GetMatchInfoByPhaseMatch(int ofPhase, int match) const;
    List<std::shared_ptr<PFBattleLogInfo>> GetBattleLogByPhaseMatch(int ofPhase, int match) const;
    /// Returns the id of the group that a match belongs to, or -1.
    int GetGroupIdByMatch(int match) const;
    std::shared_ptr<PFGrandTournamentGroup> GetGroupStageByMatch(int match) const {
        return listMatchGroupStage.Get(GetGroupIdByMatch(match));
    }
    /// Returns whether a match is finished. After the group phase, it is finished once it has logs.
    bool IsMatchFinished(int ofPhase, int group, int match) const;
    bool IsFinishedPhase(int ofPhase) const;

private:
    const Matches& MatchesOf(int ofPhase) const;
    const Logs& LogsOf(int ofPhase) const;
};

}  // namespace talvenor
