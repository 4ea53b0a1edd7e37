// Teams that are kept for later.

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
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
namespace {

/// Empty teams are no teams.
bool IsDuplicate(const Formation& a, const Formation& b) { return !a.empty() && SubFormations::IsSame(a, b); }

}  // namespace

/// Edits a team that is kept for later, and takes the place of states that are still to come.
class STSubFormationState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const BattleSetup& param = GameManager::setup;
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag(
            "Enemy");  // there is nobody to fight
        const int index = param.subFormation ? param.idxSubFormation : param.team;
        popup->txtStage->SetText(
            SubFormations::TitleOf(index, param.subFormation ? SubFormations::NameOf(index) : Text()));
        popup->txtEnemyPowerRating->Owner().SetActive(false);
        popup->btnFight->Owner().SetActive(false);
        if (!param.subFormation && !param.setupTournamentFormation) return;
        UnitLoader::LoadPlayerHeroes(param, true);
        popup->btnSave->Owner().SetActive(true);
    }

    void OnClickedSaveSubFormation() override {
        const BattleSetup& param = GameManager::setup;
        FormationStore& store = FormationStore::Instance();
        const Formation team = *store.GetListFormationByGameMode(param);
        if (team.empty()) return Tell("UI_EMPTY_FORMATION");
        if (param.subFormation) {
            for (int i = 0; i < static_cast<int>(store.listPlayerSubFormation.size()); ++i)
                if (i != param.idxSubFormation && IsDuplicate(team, *store.listPlayerSubFormation[i]))
                    return Tell("UI_DUPLICATE_FORMATION_ALREADY_EXIST");
            if (IsDuplicate(team, Saved(param.idxSubFormation))) return Tell("UI_NO_CHANGES_HAVE_BEEN_MADE");
        }
        STBaseState::OnClickedSaveSubFormation();
    }

    void OnClickedBattle() override {}

    std::vector<FormationRef> AllTeams() const override {
        return {FormationStore::Instance().GetListFormationByGameMode(GameManager::setup)};
    }

private:
    /// As the server knows it, while the store has the team that is edited.
    static Formation Saved(int index) {
        Formation saved = kEmpty;
        const auto record = Me().Data.KeyFormation.GetSubFormationByIndex(index);
        if (!record) return saved;
        for (const auto& [slot, id] : record->l)
            if (const auto hero = Me().GetBattleHeroInfo(id, GameMode::NONE))
                saved[slot] = {hero->id, hero->instanceId, {}};
        return saved;
    }
};

/// No battle follows.
static const BattleMode kNone{{.mode = GameMode::NONE,
                               .setupState = MakeState<STSubFormationState>,
                               .team = [](auto& teams, auto& setup) {
                                   return &teams.listPlayerSubFormation.at(setup.idxSubFormation);
                               }}};

}  // namespace talvenor
