#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <utility>

#include "battle/BattleSetup.h"
#include "ui/UIDialog.h"
#include "ui/UIManager.h"

namespace talvenor {

class Button;
class FormationTab;
class Label;
class STBaseState;
class Toggle;
class UISetupHero;

/// Where the player sets up a team, for a battle or to keep it. The heroes stand on the board behind it. A
/// mode can change how the dialog works with a state of its own (STBaseState).
class PopupSetupTeam : public DialogWith<BattleSetup> {
public:
    /// Opens the dialog, which fills in the player's teams itself.
    static void Open(BattleSetup next);
    /// Returns the battle that is set up.
    BattleSetup& Setup();

    std::shared_ptr<STBaseState> currentState;

    // --- On the screen
    Ref<UISetupHero> uISetupHero;
    Ref<Toggle> toggleFormation;  // saved teams in place of the bench
    Ref<FormationTab> formationTab;
    Ref<SceneObject> pnlHeroes;                  // the bench's list with its filters
    Ref<SceneObject> imgSaveFormationIndicator;  // tells that the team on the board is a saved one
    Ref<Label> txtStage, txtPlayerPowerRating, txtEnemyPowerRating;
    Ref<Label> txtBossAura;  // STBaseState::Advice
    Ref<Button> btnBack, btnFight, btnSave, btnNextTeam, btnClanDeploy, btnSaveCurrent, btnClearFormation;
    Ref<SceneObject> enemyRaceContent, pnlConfirmClearHeroes;
    Ref<Label> txtConfirmClear;
    Ref<SceneObject> pnlTeams;          // tabs to choose a team, if there are several
    Ref<SceneObject> objWinAllBattles;  // a note that all these teams have to win
    Ref<SceneObject> pnlSigilReward;    // what a victory in the event of the lost sigils brings

    void MoveToState(std::shared_ptr<STBaseState> state);
    bool IsWaiting() const;  // true while the player can't change the team
    /// Returns true if the teams needn't be saved.
    bool IsSaved() { return Places() == saved_; }
    /// Saves the teams if necessary, requests the battle, and hands the board over to it.
    void SaveAndFight();
    /// Saves the teams on the server. `done` is told whether the server has them now. With `isBack`, an empty
    /// team causes no message.
    void RequestSetupTeam(std::function<void(bool isSaved)> done, bool isBack = false);
    /// Closes the dialog without calling the state's OnCloseDialog.
    void Leave() { UIDialog::CloseDialog(); }
    /// Updates the marks of the saved teams.
    void ShowSavedTeams();

    // --- Called by buttons
    void OnClickedBack();
    void OnClickedBattle();
    void OnClickedSaveSubFormation();
    void OnClickedSaveCurrentFormation();
    void OnToggeFormationChanged();
    void OnClickedClearFormation();
    void OnClickedConfirmClear();
    void OnClickedKeepHeroes();
    void OnClickedChooseTeam(int team);
    void OnClickedChooseNextTeam();

    void Init() override;
    void Shown() override;
    void Hidden() override;
    void CloseDialog() override;
    void OnEscapePress() override;

private:
    void SaveAndGoBack();
    void Wait();
    void GoOn();
    void StartGame();
    void EnterBattle();
    void ReleaseBoard();
    std::function<void(bool)> IfStillOpen(void (PopupSetupTeam::*allowed)());

    void OnClickedChooseHero();
    void OnSelectSubFormation(int number);
    void OnHeroDrop();
    void OnClearHeroFormation();

    /// The heroes' instance ids by team and slot.
    using HeroPlaces = std::map<std::pair<int, int>, std::string>;
    HeroPlaces Places();

    HeroPlaces saved_;   // as the server has them
    HeroPlaces opened_;  // when the dialog opened or last saved; some modes begin with an unsaved team
    std::shared_ptr<STBaseState> lastState_;  // restored if the battle can't begin
    bool holdsBoard_ = false;
    double openedAt_ = 0;
};

}  // namespace talvenor
