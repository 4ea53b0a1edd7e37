#include "BegunBattle.h"
#include "foundation/Utils.h"
#include "model/net/messages/CastleLordMessages.h"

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

const Answers answers(BeginCastle, kIdempotent<CompleteCastle>);

}  // namespace
}  // namespace talvenor::backend
