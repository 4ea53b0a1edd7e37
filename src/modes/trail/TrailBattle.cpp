#include "modes/trail/TrailBattle.h"

#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "config/ConfigTrailAscension.h"
#include "config/GameConfigManager.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "modes/trail/AscensionTeam.h"
#include "ui/UIManager.h"

namespace talvenor {

void SetUpTrailBattle(int floor, const Text& playerToHelp) {
    const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
    if (!enemies) return;
    PopupSetupTeamParam param{
        .gameMode = GameMode::TRAIL_ASCENSION, .floorTrailAscension = floor, .playerIdToHelp = playerToHelp};
    for (const auto& [place, enemy] : AscensionTeam(*enemies)) param.listEnemies.push_back(enemy);
    UIManager::Instance().HideDialog(UIDialogName::PopupTrailAscension);
    UIManager::Instance().HideDialog(UIDialogName::PopupEvents);
    PopupSetupTeam::Open(std::move(param));
}

/// A floor of the trail.
class STTrailAscensionState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        ChessManager& board = *GameManager::instance->heroesManager;
        board.DestroyGameObjectByGameTag("Enemy");
        STBaseState::EnterState(dialog);
        const PopupSetupTeamParam& param = PopupSetupTeam::param;
        UnitLoader::LoadPlayerHeroes(param, true);
        UnitLoader::LoadEnemyFromList(param.listEnemies);
        popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
        popup->txtStage->SetText(Translate("UI_FLOOR_NAME", param.floorTrailAscension));
    }

    void OnCloseDialog() override {
        STBaseState::OnCloseDialog();
        UIManager::Instance().ShowDialog(UIDialogName::PopupTrailAscension);
    }
};

static const SetupState<STTrailAscensionState> kState{GameMode::TRAIL_ASCENSION};

}  // namespace talvenor
