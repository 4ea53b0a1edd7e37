#include "heroes/team_setup/STFightState.h"

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedFormations.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "engine/ui/Label.h"
#include "engine/values/FindBy.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "model/data/TeamRecords.h"

namespace talvenor {

void STFightState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    BeginWithATeam();
    ChessManager& board = *GameManager::instance->heroesManager;
    UnitLoader::LoadPlayerHeroes(Setup(), true);
    board.DestroyGameObjectByGameTag("Enemy");
    LoadEnemies();
    popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
    popup->txtStage->SetText(Title());
}

/// If the player has no team here, starts with the heroes of the campaign's team that may fight.
void STFightState::BeginWithATeam() {
    BattleSetup& setup = Setup();
    Formation& team = setup.Team();
    if (!team.empty() || setup.towerRace != TowerRace::Normal) return;
    const std::vector<BenchHero> bench = Bench::Heroes(Me(), setup);
    for (const auto& [slot, hero] : SavedFormations::Of(TeamName{GameMode::CAMPAIGN}))
        if (FindBy(bench, &BenchHero::instanceId, hero.instanceId)) team[slot] = hero;
}

void STFightState::LoadEnemies() {
    auto enemies = Setup().listEnemies;
    std::erase_if(enemies, [](const auto& enemy) { return !enemy || enemy->status == HeroStatus::DIED; });
    UnitLoader::LoadEnemyFromList(enemies);
}

}  // namespace talvenor
