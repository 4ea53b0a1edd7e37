#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "data/ClientDataPlayer.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// The next floor of one of the towers.
class STTowerState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const PopupSetupTeamParam& param = PopupSetupTeam::param;
        const int floor = player() ? player()->Statistic.GetTowerLevelByRace(param.towerRace) : 1;
        Bench::LeaveTower(*FormationStore::Instance().GetListFormationByGameMode(param), param);
        UnitLoader::LoadPlayerHeroes(param, true);
        UnitLoader::LoadEnemyFromTowerLevel(floor);
        popup->txtStage->SetText(Translate("UI_TOWER") + " " + std::to_string(floor));
        popup->btnFight->SetInteractable(GameManager::instance->confTower !=
                                         nullptr);  // nobody waits up there
        popup->txtEnemyPowerRating->SetText(
            std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
    }
};

static const SetupState<STTowerState> kState{GameMode::TOWER};

}  // namespace talvenor
