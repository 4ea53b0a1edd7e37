#include "BegunBattle.h"
#include "data/SyncEntityName.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/matrix/MatrixMode.h"
#include "net/messages/MatrixMessages.h"

// Battles of runs, in which the heroes stay as the last one has left them.

namespace talvenor::backend {
namespace {

MatrixStartBattleResponse BeginMatrix(StoredPlayer& player, const MatrixStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::MATRIX);
    return {};
}
MatrixCompletedBattleResponse CompleteMatrix(StoredPlayer& player,
                                             const MatrixCompletedBattleRequest& request) {
    BegunBattle::End(player, GameMode::MATRIX);
    auto run = player.Section<MatrixMode>(SyncEntityName::MATRIX_GAME_MODE);
    run.listHeroes = request.playerHeroesStatus;
    const auto tile = run.FindTile(request.tileIndex);
    if (tile && request.result == BattleResult::LOSE) tile->listEnemies = request.enemyHeroesStatus;
    player.SetSection(SyncEntityName::MATRIX_GAME_MODE, run);
    return {.tileIndex = request.tileIndex};
}

const Answers answers(BeginMatrix, CompleteMatrix);

}  // namespace
}  // namespace talvenor::backend
