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
class Image;
class Label;
class STBaseState;
class Toggle;
class UISetupHero;

/// Where the player sets up a team, for a battle or to keep it. The heroes stand on the board behind it, and
/// TeamSetupBoard moves them. What differs between the modes is in their states (STBaseState).
class PopupSetupTeam : public DialogWith<BattleSetup> {
public:
    /// For the next battle, or the same one again. It begins with the saved teams.
    static void Open(BattleSetup next);
    /// Without a battlefield only the bench can be looked at.
    BattleSetup& Setup();

    std::shared_ptr<STBaseState> currentState;

    // --- On the screen
    Ref<UISetupHero> uISetupHero;
    Ref<Toggle> toggleFormation;  // saved teams in place of the bench
    Ref<FormationTab> formationTab;
    Ref<SceneObject> pnlHeroes;                  // the bench's list with its filters
    Ref<SceneObject> imgSaveFormationIndicator;  // the team on the board is one of the saved ones
    Ref<Label> txtStage, txtPlayerPowerRating, txtEnemyPowerRating;
    Ref<Label> txtBossAura;  // whom a boss weakens
    Ref<Button> btnBack, btnFight, btnSave, btnNextTeam, btnClanDeploy, btnSaveCurrent, btnClearFormation;
    Ref<SceneObject> enemyRaceContent, pnlConfirmClearHeroes;
    Ref<SceneObject> pnlTeams;        // for what several teams fight
    Ref<SceneObject> pnlSigilReward;  // what a victory in the event of the lost sigils brings
    Ref<Image> imgBlockRaycast;       // takes all touches while an answer is awaited

    // What the runes of a run are worth; its states fill it in.
    Ref<SceneObject> pnlRunes, img_dungeon_enhaced;
    Ref<Label> txt_buff_legend, txt_buff_epic, txt_buff_rare, txtRunesPowerUp;
    float totalRunePower = 0;  // a share of the team's power

    void MoveToState(std::shared_ptr<STBaseState> state);
    bool IsWaiting() const;  // for an answer, or for its end
    /// Whether the server knows the teams as they stand.
    bool IsSaved() { return Places() == saved_; }
    /// Saves what has changed, asks for the battle, and leaves the board to it. Whatever goes wrong on the
    /// way, the player goes on where he was.
    void SaveAndFight();
    /// `done` hears whether the server knows the team now. An empty board may be left without a word.
    void RequestSetupTeam(std::function<void(bool isSaved)> done, bool isBack = false);
    /// Without asking the state.
    void Leave() { UIDialog::CloseDialog(); }
    /// What the saved teams have to do with the one on the board.
    void ShowSavedTeams();

    // --- What buttons call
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
    void OnClickPnlRunes();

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
    void GiveBackBoard();
    std::function<void(bool)> WhileOpen(void (PopupSetupTeam::*allowed)());

    void OnClickedChooseHero();
    void OnSelectSubFormation(int number);
    void OnHeroDrop();
    void OnClearHeroFormation();

    /// Who stands where: instance ids by team and slot.
    using HeroPlaces = std::map<std::pair<int, int>, std::string>;
    HeroPlaces Places();

    HeroPlaces saved_;   // as the server knows them
    HeroPlaces opened_;  // as the player has found them: some begin with a team that they have never saved
    std::shared_ptr<STBaseState> lastState_;  // to go on with when the server refuses
    int visit_ = 0;                           // answers to an earlier one don't count
    bool holdsBoard_ = false;
    double openedAt_ = 0;
};

}  // namespace talvenor
