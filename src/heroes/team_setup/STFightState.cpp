#include "heroes/team_setup/STFightState.h"

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/UnitLoader.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"

namespace talvenor {

void STFightState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    BeginWithATeam();
    ChessManager& board = *GameManager::instance->heroesManager;
    UnitLoader::LoadPlayerHeroes(PopupSetupTeam::param, true);
    board.DestroyGameObjectByGameTag("Enemy");
    LoadEnemies();
    popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
    popup->txtStage->SetText(Title());
}

/// Whoever has never set up a team here begins with that of the campaign.
void STFightState::BeginWithATeam() {
    const PopupSetupTeamParam& param = PopupSetupTeam::param;
    FormationStore& teams = FormationStore::Instance();
    const FormationRef team = teams.GetListFormationByGameMode(param);
    isTeamBorrowed_ = team && team->empty() && BattleMode::Of(param.gameMode).savedTeam &&
                      param.towerRace == TowerRace::Normal;
    if (isTeamBorrowed_)
        teams.SaveHeroSetupForGameMode(param, std::make_shared<Formation>(*teams.listPlayerCampaignMode));
}

void STFightState::OnClickedBattle() {
    popup->flagChangedTeam |= isTeamBorrowed_;
    STBaseState::OnClickedBattle();
}

void STFightState::LoadEnemies() {
    auto enemies = PopupSetupTeam::param.listEnemies;
    std::erase_if(enemies, [](const auto& enemy) { return !enemy || enemy->status == HeroStatus::DIED; });
    UnitLoader::LoadEnemyFromList(enemies);
}

}  // namespace talvenor
