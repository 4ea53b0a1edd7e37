#include "heroes/team_setup/PopupSetupTeam.h"

#include "assets/audio/SfxManager.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessBoardHexagon.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/SavedFormations.h"
#include "data/Me.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Toggle.h"
#include "foundation/QEVGameConst.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/FormationTab.h"
#include "heroes/team_setup/HeroDrag.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "ui/Afterimage.h"
#include "ui/ShowsBattlefield.h"
#include "ui/UIManager.h"
#include "ui/menu/MenuSignals.h"

namespace talvenor {

DESCRIBE(PopupSetupTeam, Extends<UIDialog>(),
         MEMBERS(uISetupHero, txtStage, txtPlayerPowerRating, txtEnemyPowerRating, txtBossAura,
                 enemyRaceContent, pnlConfirmClearHeroes, txtConfirmClear, pnlTeams,
                 objWinAllBattles, pnlSigilReward, btnBack, btnFight, btnNextTeam, btnClanDeploy, btnSave,
                 btnClearFormation, btnSaveCurrent, toggleFormation, formationTab, pnlHeroes,
                 imgSaveFormationIndicator),
         Operation<&Self::OnClickedBack>(), Operation<&Self::OnClickedBattle>(),
         Operation<&Self::OnClickedSaveSubFormation>(), Operation<&Self::OnClickedClearFormation>(),
         Operation<&Self::OnClickedConfirmClear>(), Operation<&Self::OnClickedKeepHeroes>(),
         Operation<&Self::OnClickedSaveCurrentFormation>(), Operation<&Self::OnToggeFormationChanged>(),
         Operation<&Self::OnClickedChooseNextTeam>());

BattleSetup& PopupSetupTeam::Setup() { return GameManager::instance ? GameManager::instance->setup : param_; }

void PopupSetupTeam::Open(BattleSetup next) { OpenDialog(UIDialogName::PopupSetupTeam, std::move(next)); }

void PopupSetupTeam::Init() {
    using Me = PopupSetupTeam;
    currentState = std::make_shared<STClosingState>();
    uISetupHero->popup = this;
    formationTab->popup = this;
    Owner().Add<ShowsBattlefield>();
    Messages::Listen<&Me::OnClickedChooseHero>(MessageType::OnClickedChooseHero, this);
    Messages::Listen<&Me::OnSelectSubFormation>(MessageType::OnSelectSubFormation, this);
    Messages::Listen<&Me::OnHeroDrop>(MessageType::OnHeroDrop, this);
    Messages::Listen<&Me::OnClearHeroFormation>(MessageType::OnClearHeroFormation, this);
}

void PopupSetupTeam::Shown() {
    Setup() = param_;
    Setup().teams = SavedFormations::Of(param_);
    openedAt_ = Clock::UnscaledTime();
    toggleFormation->Owner().SetActive(Setup().gameMode != GameMode::NONE);

    const Ref<GameManager> battle = GameManager::instance;
    if (!battle) return uISetupHero->Shown();  // only the bench can be looked at
    holdsBoard_ = true;
    Afterimage::FadeOutBattlefield(Afterimage::kBelowMenu);
    Messages::Send(MessageType::OnShowPopupSetupTeam, Setup().gameMode);
    Messages::Send(MessageType::ShowMenu, false);
    battle->chessBoard->ActiveFormationRenderer(true);
    const auto make = BattleMode::Of(Setup().gameMode).setupState;
    currentState = make ? make() : std::make_shared<STBaseState>();
    saved_ = Places();
    MoveToState(currentState);
    opened_ = Places();
    const std::string advice = currentState->Advice();
    txtBossAura->Owner().SetActive(!advice.empty());
    txtBossAura->SetText(advice);
    currentState->UpdateHudPos();
    currentState->UpdatePlayerPowerRating();
    currentState->UpdateEnemyPowerRating();
    currentState->SetupChessBoard();
}

void PopupSetupTeam::MoveToState(std::shared_ptr<STBaseState> state) {
    currentState = std::move(state);
    currentState->EnterState(*this);
}

// --- Closing

void PopupSetupTeam::CloseDialog() { currentState->OnCloseDialog(); }

/// Everything that must happen at the end happens here, because the dialog may be hidden together with all
/// others. When it is destroyed the board goes, too.
void PopupSetupTeam::Hidden() {
    currentState = std::make_shared<STClosingState>();
    if (uISetupHero) uISetupHero->Hide();
    if (std::exchange(holdsBoard_, false) && state == DialogState::Hiding) ReleaseBoard();
}

void PopupSetupTeam::ReleaseBoard() {
    const Ref<GameManager> battle = GameManager::instance;
    if (!battle) return;  // the whole scene is being destroyed
    Afterimage::FadeOutBattlefield(Afterimage::kBelowDialogs);
    battle->chessBoard->ActiveFormationRenderer(false);
    battle->heroesManager->ClearAll();
    const GameMode mode = Setup().gameMode;  // a copy, because the menu sets its own
    Messages::Send(MessageType::ShowMenu, mode != GameMode::MATRIX);
    Messages::Send(MessageType::OnClosePopupSetupTeam, mode);
    GameManager::OpenReturnDialogs(mode);
}

/// Ignores the key for the first two seconds, because a second press on the way here isn't meant to leave.
void PopupSetupTeam::OnEscapePress() {
    constexpr double kUntilItCounts = 2;  // seconds
    if (Clock::UnscaledTime() - openedAt_ >= kUntilItCounts) OnClickedBack();
}

// --- Starting the battle

bool PopupSetupTeam::IsWaiting() const {
    return dynamic_cast<const STClosingState*>(currentState.get()) != nullptr;
}

PopupSetupTeam::HeroPlaces PopupSetupTeam::Places() {
    HeroPlaces places;
    for (const auto& [number, team] : Setup().teams)
        for (const auto& [slot, hero] : team) places[{number, slot}] = hero.instanceId;
    return places;
}

void PopupSetupTeam::Wait() {
    uISetupHero->Owner().GetOrAdd<HeroDrag>().Stop();  // another finger may still drag a hero
    lastState_ = currentState;
    MoveToState(std::make_shared<STClosingState>());
    UIManager::Instance().ShowLoading(Visit());  // until the answer, even if it comes late
}

void PopupSetupTeam::GoOn() {
    currentState = lastState_;
    uISetupHero->Owner().GetOrAdd<HeroDrag>().Follow();
    uISetupHero->RefreshNextFrame();  // another team may be on the board again
    UIManager::Instance().HideLoading(Visit());
}

/// Returns a callback that does nothing if the dialog was left meanwhile.
std::function<void(bool)> PopupSetupTeam::IfStillOpen(void (PopupSetupTeam::*allowed)()) {
    return [self = Ref(this), allowed](bool isAllowed) {
        if (!self) return;
        if (isAllowed)
            ((*self).*allowed)();
        else
            self->GoOn();
    };
}

void PopupSetupTeam::SaveAndFight() {
    Wait();
    RequestSetupTeam(IfStillOpen(&PopupSetupTeam::StartGame));
}

void PopupSetupTeam::RequestSetupTeam(std::function<void(bool)> done, bool isBack) {
    const Formation& team = Setup().Team();
    const auto refuse = [&](const char* why) {
        ShowFloatingText(why);
        done(false);
    };
    const auto& state = IsWaiting() ? lastState_ : currentState;
    if (state->IsTeamMissing()) return isBack ? done(false) : refuse("UI_FORMATION_EMPTY");
    if (team.Count() > QEVGameConst::MAX_HERO_EACH_SIDE) return refuse("UI_FORMATION_INVALID");
    if (IsSaved() || !PlayerMe()) return done(true);
    state->SaveTeam(team, [self = Ref(this), sent = Places(), done = std::move(done)](bool isSaved) {
        if (self && isSaved) self->saved_ = self->opened_ = sent;
        done(isSaved);
    });
}

void PopupSetupTeam::StartGame() {
    GameManager::instance->isReplay = false;
    SfxManager::Play2D("SFX_Menu_BtnBattle_Tap");
    const auto begin = BattleMode::Of(Setup().gameMode).begin;
    if (!begin || !PlayerMe()) return GoOn();
    begin(Setup(), IfStillOpen(&PopupSetupTeam::EnterBattle));
}

void PopupSetupTeam::EnterBattle() {
    holdsBoard_ = false;  // it is the battle's now
    UIManager::Instance().HideLoading(Visit());
    UIManager::Instance().HideAllActiveMessageBox();  // such as one that says that the server doesn't respond

    // The enemies appear again, and walk in from afar.
    Afterimage::FadeOutBattlefield(Afterimage::kBelowMenu);
    Board().ActiveFormationRenderer(false);
    Leave();
    GameManager::instance->BeginPreparation();
}

// --- Actions of the player, handled by the mode's state

/// Asks whether to save changes, so that leaving loses no team.
void PopupSetupTeam::OnClickedBack() {
    if (IsWaiting()) return;
    const HeroPlaces places = Places();  // of all teams: the one on the board may be the only empty one
    if (places == opened_ || places.empty() || !holdsBoard_) return currentState->HandleOnClickedBack();
    UIManager::Instance().ShowMessage(
        Translate("UI_ASK_SAVE_TEAM"), Translate("UI_NOTICE"), MessageBox::YesNo,
        [self = Ref(this)](MessageBox::DialogResult answer) {
            if (!self || self->IsWaiting()) return;
            if (answer == MessageBox::DialogResult::Yes) return self->SaveAndGoBack();
            self->currentState->HandleOnClickedBack();
        },
        true);
}

void PopupSetupTeam::SaveAndGoBack() {
    // Saved teams have rules of their own, and close the dialog when they are saved.
    if (btnSave->Owner().IsActive()) return currentState->OnClickedSaveSubFormation();
    if (btnClanDeploy->Owner().IsActive()) return currentState->OnClickedBattle();
    RequestSetupTeam([self = Ref(this), sent = Places()](bool isSaved) {
        // If the answer comes late, the player may have changed more meanwhile.
        if (isSaved && self && self->Places() == sent) self->currentState->HandleOnClickedBack();
    });
}

void PopupSetupTeam::OnClickedBattle() { currentState->OnClickedBattle(); }
void PopupSetupTeam::OnClickedSaveSubFormation() { currentState->OnClickedSaveSubFormation(); }
void PopupSetupTeam::OnClickedSaveCurrentFormation() { currentState->OnClickedSaveCurrentFormation(); }
void PopupSetupTeam::OnClickedClearFormation() { currentState->OnClickedClearFormation(); }
void PopupSetupTeam::OnClickedChooseTeam(int team) { currentState->OnClickedChooseTeam(team); }
void PopupSetupTeam::OnClickedChooseNextTeam() { currentState->OnClickedChooseNextTeam(); }
void PopupSetupTeam::OnClickedKeepHeroes() { pnlConfirmClearHeroes->SetActive(false); }
void PopupSetupTeam::OnClickedConfirmClear() {
    pnlConfirmClearHeroes->SetActive(false);
    if (!IsWaiting()) Messages::Send(MessageType::OnClearHeroFormation);
}
void PopupSetupTeam::OnToggeFormationChanged() {
    const bool isOn = toggleFormation->IsOn();
    for (SceneObject* object : {&*pnlHeroes, &btnClearFormation->Owner()}) object->SetActive(!isOn);
    for (SceneObject* object : {&formationTab->Owner(), &btnSaveCurrent->Owner()}) object->SetActive(isOn);
    if (isOn) formationTab->ScrollToTeam();
}
void PopupSetupTeam::ShowSavedTeams() {
    if (!formationTab->Owner().IsShown()) return;
    formationTab->ShowMarks();
    const auto team = Setup().Team();
    imgSaveFormationIndicator->SetActive(!team.empty() && SubFormations::Has(team));
}

// The board handles the same messages, perhaps after the dialog, so the display is updated a frame later.
void PopupSetupTeam::OnClickedChooseHero() {
    if (IsWaiting()) return;
    currentState->HandleOnClickedChooseHero();
    uISetupHero->RefreshNextFrame();
}
void PopupSetupTeam::OnSelectSubFormation(int number) {
    if (IsWaiting()) return;
    uISetupHero->ShowBuffEffectSoon();
    currentState->HandleOnSelectSubFormation(number);
    uISetupHero->RefreshNextFrame(true);
}
void PopupSetupTeam::OnHeroDrop() {
    if (IsWaiting()) return;
    currentState->HandleOnHeroDrop();
    uISetupHero->RefreshNextFrame();
}
void PopupSetupTeam::OnClearHeroFormation() {
    if (IsWaiting()) return;
    currentState->HandleOnClearHeroFormationMessage();
    uISetupHero->RefreshNextFrame();
}

}  // namespace talvenor
