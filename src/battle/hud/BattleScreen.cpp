#include "battle/hud/BattleScreen.h"

#include <fmt/core.h>

#include "battle/GameManager.h"
#include "engine/Window.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/io/Preferences.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(BattleScreen, Member<&Self::txtCountdown>(), Member<&Self::btnPause, &Self::OnClickedPause>(),
         Member<&Self::btnX2, &Self::OnClickedSpeedX2>(), Member<&Self::btnX2_fx>(), Member<&Self::pnlPaused>(),
         Operation<&Self::OnClickedContinue>(), Operation<&Self::OnClickedExit>());

namespace {

/// Bosses that a whole server fights don't wait for anybody.
bool GoesOn(GameMode mode) {
    return mode == GameMode::LUNAR_BOSS || mode == GameMode::NAGA_BOSS || mode == GameMode::WORLD_BOSS;
}

}  // namespace

void BattleScreen::OnCreated() {
    Messages::Listen<&BattleScreen::OnPreparePhase>(MessageType::OnPreparePhase, this);
    Messages::Listen<&BattleScreen::OnBattlePhase>(MessageType::OnBattlePhase, this);
    Messages::Listen<&BattleScreen::OnEndBattle>(MessageType::OnEndBattle, this);
    Messages::Listen<&BattleScreen::OnCooldown>(MessageType::OnCooldown, this);
    Window::OnFocusChanged().Add<&BattleScreen::OnFocusChanged>(this);
}
void BattleScreen::OnDestroyed() {
    Window::OnFocusChanged().Remove<&BattleScreen::OnFocusChanged>(this);
    Clock::SetTimeScale(1);  // nothing else would wake the clock again
}

void BattleScreen::OnPreparePhase() {
    const GameManager& battle = *GameManager::instance;
    btnPause->Owner().SetActive(!GoesOn(battle.gameMode));
    btnPause->SetInteractable(true);
    btnX2->SetInteractable(true);
    btnX2_fx->SetActive(battle.usingSpeedX2);
    pnlPaused->SetActive(false);
    SetTimeCooldown(battle.timeBattle);
}

void BattleScreen::OnBattlePhase() { SetSpeed(GameManager::instance->usingSpeedX2); }

void BattleScreen::OnEndBattle() {
    SetPaused(false);
    btnPause->SetInteractable(false);
    btnX2->SetInteractable(false);
}

void BattleScreen::OnCooldown(const Message& message) { SetTimeCooldown(message.Data<int>()); }
void BattleScreen::SetTimeCooldown(int seconds) {
    txtCountdown->SetText(fmt::format("{}:{:02}", seconds / 60, seconds % 60));
}

void BattleScreen::OnClickedSpeedX2() {
    bool& isFast = GameManager::instance->usingSpeedX2;
    isFast = !isFast;
    Preferences::SetInt("X2Speed", isFast);
    SetSpeed(isFast);
}
void BattleScreen::SetSpeed(bool x2) {
    btnX2_fx->SetActive(x2);
    Timer::SetTimeUpdate(x2 ? 120 : 60);
}

void BattleScreen::OnClickedPause() {
    if (!GameManager::instance->isEndGame) SetPaused(!pnlPaused->IsActive());
}
/// Who looks away from the game in a fight finds it paused. The first battles are too short for that.
void BattleScreen::OnFocusChanged(bool hasFocus) {
    constexpr int kFirstStages = 104;
    const GamePhase phase = GameManager::instance->gamePhase();
    const bool isFighting = phase == GamePhase::PREPARE || phase == GamePhase::BATTLE;
    if (!hasFocus && isFighting && btnPause->Owner().IsActive() &&
        GameManager::GetCurrentStageId() > kFirstStages)
        SetPaused(true);
}
void BattleScreen::OnClickedContinue() { SetPaused(false); }
void BattleScreen::SetPaused(bool isPaused) {
    Clock::SetTimeScale(isPaused ? 0 : 1);
    pnlPaused->SetActive(isPaused);
}

void BattleScreen::OnClickedExit() {
    SetPaused(false);
    GameManager::instance->ForceGotoMainMenu();
}

}  // namespace talvenor
