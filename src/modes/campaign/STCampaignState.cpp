#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "rules/GameUtils.h"

namespace talvenor {

/// The campaign's next stage.
class STCampaignState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const int stage = GameManager::GetCurrentStageId();
        PopupSetupTeam::param.groupStagePassed = kEmpty;
        UnitLoader::LoadPlayerHeroes(PopupSetupTeam::param, false);
        UnitLoader::LoadEnemyFromCampaignStage(stage);
        popup->txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(stage));
        popup->txtEnemyPowerRating->SetText(
            std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
    }
};

static const SetupState<STCampaignState> kState{GameMode::CAMPAIGN};

}  // namespace talvenor
