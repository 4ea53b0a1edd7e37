#include "BegunBattle.h"
#include "foundation/Utils.h"
#include "net/messages/CastleLordMessages.h"
#include "net/messages/ClanWarMessages.h"

// Battles against other players' teams.

namespace talvenor::backend {
namespace {

List<int64_t> ThreeIds() { return {Utils::RandomLong(), Utils::RandomLong(), Utils::RandomLong()}; }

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

const Answers answers(BeginCastle, CompleteCastle, BeginClanWar, CompleteClanWar);

}  // namespace
}  // namespace talvenor::backend
