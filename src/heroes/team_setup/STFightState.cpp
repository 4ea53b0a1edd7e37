#include "heroes/team_setup/STFightState.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/UnitLoader.h"
#include "data/ClientDataPlayer.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STFightState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    BeginWithATeam();
    ChessManager& board = *GameManager::instance->heroesManager;
    UnitLoader::LoadPlayerHeroes(GameManager::setup, true);
    board.DestroyGameObjectByGameTag("Enemy");
    LoadEnemies();
    popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
    popup->txtStage->SetText(Title());
}

/// Whoever has no team here begins with those of the campaign's who may fight.
void STFightState::BeginWithATeam() {
    const BattleSetup& param = GameManager::setup;
    FormationStore& teams = FormationStore::Instance();
    const FormationRef team = teams.GetListFormationByGameMode(param);
    isTeamBorrowed_ = team && team->empty() && param.towerRace == TowerRace::Normal;
    if (!isTeamBorrowed_) return;
    const std::vector<BenchHero> bench = Bench::Heroes(Me(), param);
    const auto borrowed = std::make_shared<Formation>(kEmpty);
    for (const auto& [slot, hero] : *teams.listPlayerCampaignMode)
        if (std::ranges::find(bench, hero.instanceId, &BenchHero::instanceId) != bench.end())
            (*borrowed)[slot] = hero;
    teams.SaveHeroSetupForGameMode(param, borrowed);
}

void STFightState::OnClickedBattle() {
    popup->flagChangedTeam |= isTeamBorrowed_;
    STBaseState::OnClickedBattle();
}

void STFightState::LoadEnemies() {
    auto enemies = GameManager::setup.listEnemies;
    std::erase_if(enemies, [](const auto& enemy) { return !enemy || enemy->status == HeroStatus::DIED; });
    UnitLoader::LoadEnemyFromList(enemies);
}

}  // namespace talvenor
