// The BattleMode of the matrix: how its battles are set up, started and reported.

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/RunReport.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "model/modes/MatrixMode.h"
#include "model/net/messages/MatrixMessages.h"
#include "modes/STRunState.h"
#include "modes/matrix/GameMatrixMessageType.h"
#include "modes/matrix/MatrixBoard.h"
#include "modes/matrix/MatrixGameManager.h"
#include "modes/matrix/TileMatrixComp.h"
#include "net/api/RequestSender.h"

namespace talvenor {

using Game = MatrixGameManager;

/// Sets up a fight for a tile of the matrix board.
class STMatrixState : public STRunState {
protected:
    void LoadEnemies() override {
        BattleSetup& param = Setup();
        // Takes the enemies from the run, because those in the dialog's parameter are out of date after a
        // lost fight.
        if (const auto run = Game::PlayerMatrix())
            if (const auto known = run->GetListEnemiesByCurrentStageFloor(param.tileIndex); !known.empty())
                param.listEnemies = known;
        // The server's record, which may have replaced the client's, has the enemies as they are in the
        // table.
        const Ref<TileMatrixComp> tile = Game::GetOrCreate().matrixBoard->GetTile(param.tileIndex);
        if (const auto* laidOut = tile ? tile->confTileInfo() : nullptr; laidOut && Game::IsEventMatrix)
            Game::Adapt(param.listEnemies, Game::EnemyOfEvent(*laidOut));
        STRunState::LoadEnemies();
    }
};

namespace {

using Battle = BattleReport::Battle;

/// Returns the state of the run. Heroes who are new to the run start with its common health and mana.
BattleRun Run(const ClientDataPlayer& me, const BattleSetup& setup) {
    const auto& run = me.Data.KeyMatrix.matrix;
    if (!run) return {};
    const auto floor = run->GetCurrentMatrixFloor();
    const auto tile = static_cast<size_t>(setup.tileIndex);
    return {.heroes = run->listHeroes,
            .enemies = run->GetListEnemiesByCurrentStageFloor(setup.tileIndex),
            .others = BattleRun::Strength{run->hpStatus, run->manaStatus},
            .runes = run->listRunes,
            .isHard = floor && tile < floor->matrix.Cells().size() &&
                      floor->matrix.Cells()[tile] == EMatrixTile::BOSS};
}

void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    AskOnce(MatrixStartBattleRequest{.tileIndex = setup.tileIndex}, started);
}

void Report(BattleReport& report, const Battle& battle) {
    const std::shared_ptr<MatrixMode> run = Me().Data.KeyMatrix.matrix;
    const BattleRun::Heroes heroes =
        RunReport::HeroesAfterBattle(run ? run->listHeroes : BattleRun::Heroes(kEmpty), *battle);
    const BattleRun::Heroes enemies = RunReport::Winners(*battle, true);
    report.Send(MatrixCompletedBattleRequest{.result = battle->result,
                                             .playerHeroesStatus = heroes,
                                             .enemyHeroesStatus = enemies,
                                             .tileIndex = battle->setup.tileIndex},
                [=](MatrixCompletedBattleResponse&, ClientDataPlayer& me) {
                    const int tile = battle->setup.tileIndex;
                    const auto& now = me.Data.KeyMatrix.matrix;  // replaced if the connection was lost
                    if (now) now->listHeroes = heroes;
                    if (battle->result == BattleResult::WIN)
                        Messages::Send(GameMatrixMessageType::OnMatrixTileDefeatEnemySuccess, tile);
                    else if (const auto info = now ? now->GetCurrentStageFloorTileInfo(tile) : nullptr)
                        info->ApplyFightResult(enemies);
                    return BattleReport::ShowResult(BattleReport::ResultOf(battle));
                });
}

/// The mode has no scenery of its own, because its battles are fought where the board stands.
const BattleMode kMatrix{{.mode = GameMode::MATRIX,
                          .setupState = MakeState<STMatrixState>,
                          .run = Run,
                          .begin = Begin,
                          .report = Report,
                          .returnDialogs = {UIDialogName::PopupMatrixGame}}};

}  // namespace
}  // namespace talvenor
