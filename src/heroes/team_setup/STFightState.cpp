#include "heroes/team_setup/STFightState.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STFightState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    ChessManager& board = *GameManager::instance->heroesManager;
    UnitLoader::LoadPlayerHeroes(PopupSetupTeam::param, true);
    board.DestroyGameObjectByGameTag("Enemy");
    LoadEnemies();
    popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
    popup->txtStage->SetText(Title());
}

void STFightState::LoadEnemies() {
    auto enemies = PopupSetupTeam::param.listEnemies;
    std::erase_if(enemies, [](const auto& enemy) { return !enemy || enemy->status == HeroStatus::DIED; });
    UnitLoader::LoadEnemyFromList(enemies);
}

}  // namespace talvenor
