/*
 * Adapts the three-team setup dialog to castles: which formations it edits, when a battle may
 * start or a defence be saved, and what becomes of unsaved changes. EnterState places a set of
 * extra buttons beside the back button, and their handlers reach the dialog's current state
 * through StateOf. The castle's id, the choice between attack and defence and the switch to the
 * reserve live in PopupSetupTeam::param, which the dialog shares, not in the state itself.
 */
#include "battle/flow/UnitLoader.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STThreeTeamsState.h"
#include "modes/castle_lord/Castle.h"
#include "modes/castle_lord/ClientCastleLordManager.h"
#include "modes/castle_lord/UICastleRevive.h"
#include "ui/UIManager.h"
#include "ui/popups/PopupInfo.h"

namespace talvenor {

/// What only castles need while a team is set up.
class CastleSetupButtons : public CastlePanel {
public:
    Ref<Button> btnReserve;  // the other three teams of a defence
    // Set by EnterState right after the buttons are copied. The click and message handlers all
    // dereference it.
    Ref<PopupSetupTeam> popup;

    void OnClickedRevive();
    void OnClickedReserve();
    void OnClickedInfo();

    void OnCreated() override {
        Messages::Listen<&CastleSetupButtons::OnLostCastle>(MessageType::OnReceiveLostOwnershipMessage, this);
    }
    void OnLostCastle(const Message& message);
};
DESCRIBE(CastleSetupButtons, Extends<CastlePanel>(), Member<&Self::btnReserve, &Self::OnClickedReserve>(), Operation<&Self::OnClickedRevive>(),
         Operation<&Self::OnClickedInfo>());

/// Against the teams that defend a castle, or to defend one's own. That one has three teams in reserve, too.
class STCastleLordState : public STThreeTeamsState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        // The base class comes first, because it receives the dialog and the lines below already
        // work with popup.
        STThreeTeamsState::EnterState(dialog);
        popup->txtStage->SetText("");
        const auto buttons = SceneObject::Copy(Resources::Load<SceneObject>("Widgets/CastleSetupButtons"),
                                               popup->btnBack->Owner().Parent());
        buttons_ = buttons->Get<CastleSetupButtons>();
        buttons_->popup = popup;
        ShowReserve();
    }

    // --- Ways out

    void OnClickedBattle() override {
        const auto& castles = ClientCastleLordManager::Instance();
        // The castle may have come under attack or protection since the dialog opened. With an
        // empty team this check is skipped, and the base class deals with the click.
        if (!HasEmptyTeam() &&
            (castles.IsCastleBeingBusy(Param().castleId) || castles.IsCastleBeingProtected(Param().castleId)))
            return Tell("UI_CASLTE_LORD_FAILED_ATTACK");
        STThreeTeamsState::OnClickedBattle();
    }
    void OnClickedSaveSubFormation() override {
        // The last argument is false, so the three main teams are tested even while the reserve is
        // on screen.
        for (int team = 0; team < 3; ++team)  // the reserve may be
            if (FormationStore::Instance()
                    .GetCastleLordFormation(Param().isDefTeam, team, Param().castleId, false)
                    ->empty())
                return Tell("UI_FORMATION_EMPTY");
        STThreeTeamsState::OnClickedSaveSubFormation();
    }
    void OnSaveSubFormationResult(bool result) override {
        STThreeTeamsState::OnSaveSubFormationResult(result);
        // LoadDefence is static and needs no state, so the pull may finish after the dialog has
        // closed.
        if (result) ClientCastleLordManager::Instance().PullDataCastle(LoadDefence);
    }
    /// What wasn't saved is given up.
    void OnCloseDialog() override {
        // Changed defence teams are loaded again from the season's castles. Changed attack teams
        // are emptied instead, and the empty list is stored. Without changes both stay as they
        // are.
        if (popup->flagChangedTeam && Param().isDefTeam) LoadDefence();
        if (popup->flagChangedTeam && !Param().isDefTeam) {
            FormationStore::Instance().castleLordAttack = kEmpty;
            FormationStore::Instance().SaveListAtkCastleLord();
        }
        STThreeTeamsState::OnCloseDialog();
    }
    void HandleOnReceiveLostOwnershipMessage(int castleId) {
        if (castleId != Param().castleId) return;
        // The dialog is captured and not this state, which may have been replaced or destroyed
        // before the data arrives.
        ClientCastleLordManager::Instance().PullDataCastle([dialog = popup] {
            dialog->Leave();
            Tell("UI_LOST_OWNERSHIP_THIS_CASTLE");
        });
    }

    // --- Buttons of its own

    void OnToggleSubCastleTeam() {
        // The flag decides which set Team returns, so it has to flip before anything is redrawn.
        // The current team is then chosen again, which brings up the same number from the other
        // set.
        Param().isSubDefTeam = !Param().isSubDefTeam;
        Tell(Param().isSubDefTeam ? "UI_SUB_TEAM" : "UI_MAIN_TEAM", FloatingType::OK);
        ShowReserve();
        OnToggleChooseTeam(Current());
    }
    void HandleOnClickedUsePotion() {
        CastlePanel::Open<UICastleRevive>(popup->Owner(), "UICastleRevive").Show(*popup);
    }
    void HandleOnClickedInfo() {
        OpenDialog<PopupInfo>({.content = Translate(Param().isDefTeam ? "UI_CASTLE_LORD_DEFENSE_INFO"
                                                                      : "UI_CASTLE_LORD_ATTACK_INFO")});
    }

private:
    static PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }
    static void LoadDefence() {
        // Before a season is loaded there is nothing to copy, and the stored formations stay
        // untouched.
        const auto& season = ClientCastleLordManager::Instance().castleSeasonData;
        if (season) FormationStore::Instance().SaveListDefCastleLord(season->dictCastle);
    }

    // Returns a reference into the shared parameter, so a team chosen through it is also the one
    // LoadBoard and the dialog see.
    int& Current() const override { return Param().idxCastleFormation; }
    FormationRef Team(int number) const override {
        return FormationStore::Instance().GetCastleLordFormation(Param().isDefTeam, number, Param().castleId,
                                                                 Param().isSubDefTeam);
    }
    // Opponents make it an attack, whatever isDefTeam says. PopupCastleInfo passes the defenders,
    // while PopupCastleLordInfo leaves the list empty.
    bool IsAttack() const override { return !Param().opponentCastleDefenseList.empty(); }
    void LoadBoard() override {
        UnitLoader::LoadPlayerHeroesInCastleMode(Param(), false);
        // The enemy side uses the same team number as the player's: with Current() at 1, number 1
        // of the opponent's teams stands opposite.
        UnitLoader::LoadHeroesFromTeamInCastleMode(Param().opponentCastleDefenseList, Current(), "Enemy");
    }

    // Only a defence has a reserve, so an attack hides the button. The caption names the set a
    // click leads to: while the main teams are shown, it reads UI_SUB_TEAM.
    void ShowReserve() {
        buttons_->btnReserve->Owner().SetActive(Param().isDefTeam);
        buttons_->btnReserve->Owner().GetInChildren<Label>(true)->SetText(
            Translate(Param().isSubDefTeam ? "UI_MAIN_TEAM" : "UI_SUB_TEAM"));
    }

    Ref<CastleSetupButtons> buttons_;
};

/// Null once the dialog closes.
static STCastleLordState* StateOf(const PopupSetupTeam& dialog) {
    // The cast also gives null while the dialog is in the state of another mode. The handlers
    // below then do nothing.
    return dynamic_cast<STCastleLordState*>(dialog.currentState.get());
}
void CastleSetupButtons::OnClickedRevive() {
    if (auto* state = StateOf(*popup)) state->HandleOnClickedUsePotion();
}
void CastleSetupButtons::OnClickedReserve() {
    if (auto* state = StateOf(*popup)) state->OnToggleSubCastleTeam();
}
void CastleSetupButtons::OnClickedInfo() {
    if (auto* state = StateOf(*popup)) state->HandleOnClickedInfo();
}
void CastleSetupButtons::OnLostCastle(const Message& message) {
    // The message carries the id of the lost castle as an int, and the state ignores it unless
    // that castle is the one being set up.
    if (auto* state = StateOf(*popup)) state->HandleOnReceiveLostOwnershipMessage(message.Data<int>());
}

// Nothing refers to this object by name. Constructing it at startup ties the state to its game
// mode.
static const SetupState<STCastleLordState> kState{GameMode::CASTLE_LORD};

}  // namespace talvenor
