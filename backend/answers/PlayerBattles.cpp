#include <algorithm>

#include "BegunBattle.h"
#include "foundation/Utils.h"
#include "net/messages/ArenaMessages.h"
#include "net/messages/CastleLordMessages.h"
#include "net/messages/ClanWarMessages.h"

// Battles against other players' teams.

namespace talvenor::backend {
namespace {

List<int64_t> ThreeIds() { return {Utils::RandomLong(), Utils::RandomLong(), Utils::RandomLong()}; }

/// What a battle changes of the player's points; they never fall below 0.
int ChangePoints(StoredPlayer& player, const char* statistic, BattleResult result) {
    constexpr int kWon = 15, kLost = -12;
    int& points = player.statistics[statistic];
    const int before = points;
    points = std::max(points + (result == BattleResult::WIN ? kWon : kLost), 0);
    return points - before;
}

ArenaBeginResponse BeginArena(StoredPlayer& player, const ArenaBeginRequest&) {
    BegunBattle::Begin(player, GameMode::ARENA);
    return {};
}
ArenaCompletedResponse CompleteArena(StoredPlayer& player, const ArenaCompletedRequest& request) {
    BegunBattle::End(player, GameMode::ARENA, NetAPIErrorCode::ARENA_END_INVALID);
    player.Did("ARENA_BATTLE");
    if (request.result == BattleResult::WIN) player.Did("ARENA_WIN");
    const int change = ChangePoints(player, "ladderPoint", request.result);
    return {.battleResult = request.result,
            .playerNewLP = player.Statistic("ladderPoint"),
            .playerLPChanged = change,
            .battleId = Utils::RandomLong()};
}

TournamentBeginResponse BeginTournament(StoredPlayer& player, const TournamentBeginRequest&) {
    BegunBattle::Begin(player, GameMode::TOURNAMENT);
    return {.tournamentBattleId = ThreeIds()};
}
TournamentCompletedResponse CompleteTournament(StoredPlayer& player,
                                               const TournamentCompletedRequest& request) {
    BegunBattle::End(player, GameMode::TOURNAMENT, NetAPIErrorCode::TOURNAMENT_END_INVALID);
    const int change = ChangePoints(player, "tournamentPoint", request.result);
    return {.battleResult = request.result,
            .playerNewTP = player.Statistic("tournamentPoint"),
            .playerTPChanged = change};
}

CastleLordBeginResponse BeginCastle(StoredPlayer& player, const CastleLordBeginRequest&) {
    BegunBattle::Begin(player, GameMode::CASTLE_LORD);
    return {.castleLordBattleId = ThreeIds()};
}
CastleLordCompletedResponse CompleteCastle(StoredPlayer& player, const CastleLordCompletedRequest& request) {
    BegunBattle::End(player, GameMode::CASTLE_LORD);
    return {.battleResult = request.result};
}

ClanWarBattleBeginResponse BeginClanWar(StoredPlayer& player, const ClanWarBattleBeginRequest&) {
    BegunBattle::Begin(player, GameMode::CLAN_WAR);
    return {.battleId = Utils::RandomLong()};
}
ClanWarBattleCompletedResponse CompleteClanWar(StoredPlayer& player, const ClanWarBattleCompletedRequest&) {
    BegunBattle::End(player, GameMode::CLAN_WAR);
    return {};
}

const Answers answers(BeginArena, CompleteArena, BeginTournament, CompleteTournament, BeginCastle,
                      CompleteCastle, BeginClanWar, CompleteClanWar);

}  // namespace
}  // namespace talvenor::backend
