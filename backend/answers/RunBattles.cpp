#include "BegunBattle.h"
#include "data/SyncEntityName.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/matrix/MatrixMode.h"
#include "modes/trail/TrailAscensionInfo.h"
#include "net/messages/MatrixMessages.h"
#include "net/messages/TrailAscensionMessages.h"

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

TrailAscensionStartBattleResponse BeginTrail(StoredPlayer& player, const TrailAscensionStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::TRAIL_ASCENSION);
    return {};
}
/// The first of a floor's rewards is for winning it, the others for how.
TrailAscensionCompletedBattleResponse CompleteTrail(StoredPlayer& player,
                                                    const TrailAscensionCompletedBattleRequest& request) {
    BegunBattle::End(player, GameMode::TRAIL_ASCENSION);
    if (request.result != BattleResult::WIN) return {};
    List<int> met{0};
    for (int kind : request.completedQuest)
        if (!met.Contains(kind)) met.push_back(kind);
    if (request.playerBeHelp.empty()) {
        auto trail = player.Section<TrailAscensionInfo>(SyncEntityName::TRAIL_ASCENSION);
        trail.currentFloorUnlocked = std::max(trail.currentFloorUnlocked, request.floor + 1);
        List<int>& unlocked = trail.listRewardsUnlocked[request.floor];
        for (int kind : met)
            if (!unlocked.Contains(kind)) unlocked.push_back(kind);
        player.SetSection(SyncEntityName::TRAIL_ASCENSION, trail);
    }
    return {.listQuestCompleted = {{request.floor, met}}};
}

const Answers answers(BeginMatrix, CompleteMatrix, BeginTrail, CompleteTrail);

}  // namespace
}  // namespace talvenor::backend
