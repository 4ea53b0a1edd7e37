// Editing of saved teams.

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/heroes/SavedTeams.h"

namespace talvenor {

/// Edits a saved team.
class STSubFormationState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const int index = Setup().idxSubFormation;
        popup->txtStage->SetText(SubFormations::TitleOf(index, SubFormations::NameOf(index)));
        popup->txtEnemyPowerRating->Owner().SetActive(false);  // there is nobody to fight
        popup->btnFight->Owner().SetActive(false);
        popup->btnSave->Owner().SetActive(true);
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadPlayerHeroes(Setup(), true);
    }

    void OnClickedSaveSubFormation() override {
        const int index = Setup().idxSubFormation;
        const Formation& team = Setup().Team();
        if (team.empty()) return ShowFloatingText("UI_EMPTY_FORMATION");
        if (SubFormations::Has(team, index)) return ShowFloatingText("UI_DUPLICATE_FORMATION_ALREADY_EXIST");
        if (SubFormations::IsSame(team, SubFormations::Team(index)))
            return ShowFloatingText("UI_NO_CHANGES_HAVE_BEEN_MADE");
        STBaseState::OnClickedSaveSubFormation();
    }

    void OnClickedBattle() override {}
};

/// A mode for editing only, without a battle.
static const BattleMode kNone{{.mode = GameMode::NONE,
                               .setupState = MakeState<STSubFormationState>,
                               .savedTeams = [](auto& me, auto& setup) {
                                   const auto saved =
                                       me.Data.KeyFormation.GetSubFormationByIndex(setup.idxSubFormation);
                                   return BattleMode::SavedTeams{{0, SlotsOf(saved, &SubFormation::l)}};
                               }}};

}  // namespace talvenor
