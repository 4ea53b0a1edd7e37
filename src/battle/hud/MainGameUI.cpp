#include "battle/hud/MainGameUI.h"

#include <fmt/core.h>

#include "app/AppSignals.h"
#include "assets/audio/AudioCassette.h"
#include "battle/BattleMode.h"
#include "battle/BattleSignals.h"
#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/GroupStage.h"
#include "battle/flow/TeamBattles.h"
#include "battle/hud/HPBarController.h"
#include "battle/presentation/GameCameraPosition.h"
#include "battle/presentation/StateLooks.h"
#include "battle/replay/ReplayManager.h"
#include "battle/units/AIController.h"
#include "engine/Window.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/input/BoxCollider.h"
#include "engine/input/Input.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/GameSpeed.h"
#include "foundation/PlayerPrefKeys.h"
#include "foundation/Timer.h"
#include "heroes/HeroSignals.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "modes/ModeSignals.h"
#include "ui/Afterimage.h"
#include "ui/Confirm.h"
#include "ui/UIManager.h"
#include "ui/menu/FeatureUnlockComponent.h"
#include "ui/widgets/UITooltipPopup.h"

namespace talvenor {

DESCRIBE(MainGameUI,
         MEMBERS(UIContent, mainHUD, counters, txtCountdown, txtGoldReward, txtChestReward, txtRound, imgGold,
                 imgChest), Member<&Self::btnPause, &Self::OnClickedPause>(),
         Member<&Self::btnX2, &Self::OnClickedSpeedX2>(), Member<&Self::btnRetry, &Self::OnClickedRetry>(),
         Member<&Self::btnExit, &Self::OnClickedExit>(), Operation<&Self::OnClickedSettings>(),
         MEMBERS(btnX2_fx, pnlPaused, enemyRaceActiveContent, playerRaceActiveContent, pnlClanBoss,
                 sliderDealDamage, txtClanBossTotalDamage, txtNumBossPowerRate, imgClanBossEnrage,
                 imgClanBossChest), Operation<&Self::OnClickedContinue>(),
         Operation<&Self::PlayerClickOnSpace>());

void MainGameUI::OnCreated() {
    using Me = MainGameUI;
    instance = this;
    if (!canvas_HeroHUD) canvas_HeroHUD = SceneObject::Create("canvas_HeroHUD");
    if (const auto camera = GameCameraPosition::Current()) {
        camera->panels.emplace_back(enemyRaceActiveContent->Parent()->Get<Box>());
        camera->panels.emplace_back(playerRaceActiveContent->Get<Box>());
    }
    Messages::Listen<&Me::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&Me::OnPrepareTestHeroPhase>(MessageType::OnPrepareTestHeroPhase, this);
    Messages::Listen<&Me::OnBattlePhase>(MessageType::OnBattlePhase, this);
    Messages::Listen<&Me::OnBattlePhase>(MessageType::OnBattleTestHeroPhase, this);
    Messages::Listen<&Me::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::Listen<&Me::SetTimeCooldown>(MessageType::OnCooldown, this);
    Messages::Listen<&Me::OnShowPopupSetupTeam>(MessageType::OnShowPopupSetupTeam, this);
    Messages::Listen<&Me::OnClosePopupSetupTeam>(MessageType::OnClosePopupSetupTeam, this);
    Messages::Listen<&Me::OnHeroDied>(MessageType::OnHeroDied, this);
    Messages::Listen<&Me::OnReplayGame>(MessageType::OnReplayGame, this);
    Messages::Listen<&Me::OnClickedExit>(MessageType::OnQuitGame, this);
    Window::OnFocusChanged().Add<&Me::OnFocusChanged>(this);
    Input::OnFreeTouch().Add<&Me::OnFreeTouch>(this);
}

static bool IsFighting(const GameManager& battle) {
    return battle.IsPreparePhase() || battle.IsBattlePhase();
}

/// Keeps the screen on during a fight, because the player only watches. It may turn off during a pause.
void MainGameUI::OnFrame() {
    Window::KeepScreenOn(IsFighting(*GameManager::instance) && !GameSpeed::Instance().IsPaused());
}

void MainGameUI::OnDestroyed() {
    Window::KeepScreenOn(false);
    GameSpeed::Instance().SetPaused(false);  // nothing else would start the clock again
}

// --- Phases

void MainGameUI::OnPreparePhase() {
    GameManager& battle = *GameManager::instance;
    const GameMode mode = battle.setup.gameMode;
    OnPrepareTestHeroPhase();
    btnPause->Owner().SetActive(!BattleMode::Of(mode).shareRewards);
    btnX2->Owner().SetActive(true);
    btnX2->SetInteractable(btnX2->Owner().Get<FeatureUnlockComponent>()->IsUnlocked());
    // While players try a skin, they can turn double speed on even if it is still locked.
    if (!btnX2->IsInteractable()) battle.usingSpeedX2 = false;
    btnX2_fx->SetActive(battle.usingSpeedX2);
    btnRetry->SetInteractable(true);
    const bool canLeave = BattleMode::Of(mode).canLeave;
    btnRetry->Owner().SetActive(canLeave && BattleMode::Of(mode).canRetry);
    btnExit->Owner().SetActive(canLeave);
    ShowRound(mode);
    ShowBossPanel(mode);
}

/// Shows what all battles have in common. The battle in which the player tries a hero has a screen of its
/// own.
void MainGameUI::OnPrepareTestHeroPhase() {
    UIContent->SetActive(true);
    mainHUD->SetActive(!BattleMode::Of(GameManager::instance->setup.gameMode).isSandbox);
    if (const Ref<UITooltipPopup> tooltip = UIManager::Instance().tooltipPopup) tooltip->HidePopup();
    btnPause->SetInteractable(true);
    ShowRound(GameMode::NONE);
    ShowBossPanel(GameMode::NONE);
    ShowBeginning();
}

void MainGameUI::ShowBeginning() {
    ResetUIText();
    LoadRewards();
    After(0.05f, this, [this] { ShowSynergies(); });  // the units are on the board by then
    // The enemies walk in where the counters are, so the counters appear when they have passed.
    constexpr float kUntilPassed = 1.6f;
    counters->alpha = 0;
    Tween::FadeTo(counters, 1, 0.3f).Delayed(kUntilPassed);
}

void MainGameUI::ShowRound(GameMode mode) {
    txtRound->Owner().SetActive(BattleMode::Of(mode).showsRound);
    txtRound->SetText(Translate("UI_ROUND", GameManager::instance->teamBattles->battleTeam + 1));
}

void MainGameUI::ShowSynergies() {
    RaceActiveComp::LoadRaceActiveUI(enemyRaceActiveContent, "Enemy");
    RaceActiveComp::LoadRaceActiveUI(playerRaceActiveContent, "Player");
}

void MainGameUI::ResetUIText() {
    ++battlesSeen_;
    countEnemyDied = countItemRewarded = 0;
    txtGoldReward->SetText("0");
    txtChestReward->SetText("0");
    SetTimeCooldown(GameManager::instance->timeBattle);
    ResetBossPanel(GameManager::instance->setup.gameMode);
}

void MainGameUI::OnBattlePhase() {
    const GameManager& battle = *GameManager::instance;
    SetSpeed(battle.usingSpeedX2);
    CreateHPBars();
    FollowBoss(battle.setup.gameMode);
}

void MainGameUI::OnEndBattle() {
    SetPaused(false);
    btnPause->SetInteractable(false);
    btnX2->SetInteractable(false);
}

void MainGameUI::SetTimeCooldown(int seconds) {
    txtCountdown->SetText(fmt::format("{} : {:02}", seconds / 60, seconds % 60));
    txtCountdown->Owner().Parent()->SetActive(seconds > 0);
}

void MainGameUI::OnShowPopupSetupTeam() {
    txtGoldReward->SetText("0");
    txtChestReward->SetText("0");
    UIContent->SetActive(true);
    mainHUD->SetActive(false);
}
void MainGameUI::OnClosePopupSetupTeam() { UIContent->SetActive(false); }

void MainGameUI::OnReplayGame(GameMode mode) {
    for (const Ref<SceneObject>& shown :
         {UIContent, mainHUD, Ref(&btnPause->Owner()), Ref(&btnRetry->Owner()), Ref(&btnExit->Owner())})
        shown->SetActive(true);
    btnPause->SetInteractable(true);
    btnX2->Owner().SetActive(false);  // a recording has a pace of its own
    ShowBossPanel(mode);
    ShowBeginning();
    ShowRound(mode);
}

void MainGameUI::ShowCanvas() {
    const Ref<GroupAlpha> group = &UIContent->GetOrAdd<GroupAlpha>();
    group->alpha = 0;
    Tween::FadeTo(group, 1, 0.3f).Unscaled();
}

// --- Buttons

void MainGameUI::OnClickedSpeedX2() {
    bool& isFast = GameManager::instance->usingSpeedX2;
    isFast = !isFast;
    SetSpeed(isFast);
}
void MainGameUI::SetSpeed(bool x2) {
    btnX2_fx->SetActive(x2);
    // The units walk in at the same speed in every battle.
    if (!GameManager::instance->IsPreparePhase()) Timer::SetTimeUpdate(x2 ? 120 : 60);
    Preferences::SetInt(PlayerPrefKeys::X2Speed, x2);
}

bool MainGameUI::CanPause() const { return btnPause->Owner().IsShown(); }
void MainGameUI::OnClickedPause() {
    if (!GameManager::instance->isEndGame) SetPaused(!pnlPaused->IsActive());
}
/// Pauses a fight when the window loses focus. The first battles are too short for that.
void MainGameUI::OnFocusChanged(bool hasFocus) {
    constexpr int kFirstStages = 104;
    const GameManager& battle = *GameManager::instance;
    if (!hasFocus && IsFighting(battle) && !BattleMode::Of(battle.setup.gameMode).isSandbox &&
        GameManager::GetCurrentStageId() > kFirstStages)
        SetPaused(true);
}
void MainGameUI::SetPaused(bool isPaused) {
    GameSpeed::Instance().SetPaused(isPaused);
    pnlPaused->SetActive(isPaused);
}

void MainGameUI::OnClickedRetry() {
    SetPaused(false);
    SetTimeCooldown(GameManager::instance->timeBattle);
    Messages::Send(MessageType::OnRetryGame);
}

void MainGameUI::OnFreeTouch(const Touch& touch) {
    if (touch.phase == Touch::Phase::Ended && GameManager::instance->IsBattlePhase() &&
        BoxCollider::At(touch.position).empty())
        PlayerClickOnSpace();
}
void MainGameUI::PlayerClickOnSpace() { Messages::Send(MessageType::OnUserClickOnSpace); }

void MainGameUI::OnClickedExit() {
    GameManager& battle = *GameManager::instance;
    const BattleModeTraits& mode = BattleMode::Of(battle.setup.gameMode);
    const auto* stage =
        GameConfigManager::configCampaignChapter->GetConfigById(GameManager::GetCurrentStageId());
    const bool isGroupStage = stage && stage->IsSpecialStage() && mode.mode == GameMode::CAMPAIGN;
    if (!isGroupStage) {
        if (battle.isReplay || mode.canRetry) return Leave();
        return Confirm("UI_LEAVE_COUNTED_BATTLE", this, [this] { Leave(); });
    }
    if (GroupStage::Logs().empty()) return LeaveGroupStage();
    // After a replay, the stage goes on with the next team.
    if (battle.isReplay) return battle.ChangeGamePhase(GamePhase::END, battle.ReplayResult);
    const auto leave = [this] {
        GroupStage::Forget();
        LeaveGroupStage();
    };
    if (GroupStage::Victories() == 0) return leave();
    Confirm("UI_LEAVE_CAMPAIN_GROUP_STAGE", this, leave, "");
}

void MainGameUI::OnClickedSettings() { OpenDialog(UIDialogName::PopupSetting); }

void MainGameUI::Leave() {
    SetPaused(false);
    GameManager& battle = *GameManager::instance;
    const GameMode mode = battle.setup.gameMode;
    Afterimage::FadeOutBattlefield(Afterimage::kBelowDialogs);
    battle.ForceGotoMainMenu();
    AudioCassette::Change(BattleMode::Of(mode).menuMusic, 0.5f);
}

/// Clears the set-up, so that teams that have already fought begin again as they are saved.
void MainGameUI::LeaveGroupStage() {
    GameManager::instance->setup = {};
    Leave();
    Messages::Send(MessageType::OnClosePopupSetupTeam, GameManager::instance->setup.gameMode);
}

// --- Bars

void MainGameUI::CreateHPBars() {
    const ChessManager::Units units = GameManager::instance->heroesManager->listHeroOnBoard;
    for (const Ref<AIController>& unit : units)
        if (unit) CreateHPBar(unit);
}

void MainGameUI::CreateHPBar(const Ref<BaseController>& unit) {
    SceneObject& object = unit->Owner();
    if (!object.FindChild("States"))
        SceneObject::Create("States", &object)->Add<StateLooks>([&](StateLooks& looks) {
            looks.unit = unit->Character();
        });
    if (!unit->hudController)
        unit->hudController =
            &SceneObject::Create("HP", canvas_HeroHUD)->Add<HPBarController>([](HPBarController& bar) {
                bar.sortingOrder = -2;  // below the texts and all widgets
            });
    unit->hudController->Subscribe(unit->Character());
}

void MainGameUI::HideHPBar() {
    for (const Ref<HPBarController>& bar : canvas_HeroHUD->GetAllInChildren<HPBarController>(true))
        bar->Hide();
}

}  // namespace talvenor
