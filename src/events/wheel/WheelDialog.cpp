/*
 * Plays out prizes that are already decided: SpinToPrizes stores the won slots, and StartSpinning
 * takes them from the end of the list, spins the wheel to each and shows its prize. Stop and skip
 * end the running routine and begin another from the slots still in currentRewardIdx_, so a slot
 * must stay there until its spin is over. The state decides which buttons show and whether escape
 * closes the dialog. ShowWheel has to come first, because it sets the table that turns slots into
 * prizes.
 */
#include "events/wheel/WheelDialog.h"

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Label.h"
#include "events/Prizes.h"
#include "events/wheel/SpinWheel.h"
#include "items/PopupReward.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/items/GiftPack.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(WheelDialog, Extends<UIDialog>(),
         MEMBERS(spinWheel, txtStop, btnStop, btnSkip, pnlProbability, pnlChances, pnlInfo, TimeAutoSpin),
         Operation<&Self::OnClickedStop>(), Operation<&Self::OnClickedSkip>(),
         Operation<&Self::OnClickedBackground>(), Operation<&Self::OnClickedProbability>(),
         Operation<&Self::OnClickedInfo>());

void WheelDialog::ShowWheel(const ConfigWheelOfFortune& table) {
    table_ = &table;
    spinWheel->Initialize(table);
    ShowProbabilities(pnlChances, table);
    OnClickedBackground();
    currentRewardIdx_ = kEmpty;
    MoveToState(State::Idle);
}

void WheelDialog::MoveToState(State state) {
    state_ = state;
    for (const Ref<SceneObject>& button : {btnStop, btnSkip}) button->SetActive(!IsIdle());
    if (IsIdle()) spinWheel->ResetState();
}

void WheelDialog::SpinToPrizes(const List<int>& won) {
    if (won.empty()) return;
    if (!Owner().IsShown())  // the player has closed the dialog meanwhile
        return ShowPrize(PrizesOf(won));
    currentRewardIdx_ = won;
    // The state changes first, because that shows both buttons, and ShowRemainingSpins then hides
    // skip for a single prize.
    MoveToState(State::Spin);
    Run(StartSpinning(false));
}

void WheelDialog::ShowRemainingSpins() {
    const int left = currentRewardIdx_.Count();
    // The current spin counts too: with 3 left the button carries the note 3, with 1 it has no
    // note.
    txtStop->SetText(left < 2 ? Translate("UI_STOP") : Translate("UI_WITH_NOTE", Translate("UI_STOP"), left));
    btnSkip->SetActive(left > 1);
}

/// Adds up what was won several times.
GiftPack WheelDialog::PrizesOf(const List<int>& slots) const {
    GiftPack sum;
    sum.AddGiftPack(table_->GenerateGiftPackFromRecordIds(slots));
    return sum;
}

Routine WheelDialog::StartSpinning(bool isStopped) {
    bool isFirstSpin = true;
    while (!currentRewardIdx_.empty()) {
        ShowRemainingSpins();
        const bool spins = !std::exchange(isStopped, false);
        if (spins) {
            if (std::exchange(isFirstSpin, false)) SfxManager::Play2D("SFX_Menu_Btn_Tap");
            spinWheel->Spin(currentRewardIdx_.back());
            co_await Until([wheel = spinWheel.Get()] { return !wheel->IsSpinning(); });
        }
        const List<int> won{currentRewardIdx_.back()};
        // Removed before the prize shows, so a skip during the prize doesn't show it again.
        currentRewardIdx_.pop_back();
        co_await ShowPrizes(won, !spins || ClosesPrizes());
    }
    OnAllShown();
}

// Takes the list by value, because the routine goes on after the caller's list may be gone.
Routine WheelDialog::ShowPrizes(List<int> slots, bool closes) {
    SfxManager::StopAll2D();
    // The previous prize may still be closing.
    while (IsPrizeOpen()) co_await NextFrame();
    ShowPrize(PrizesOf(slots));
    Delay patience;
    if (closes)
        patience = After(TimeAutoSpin, Visit(), [] {
            if (const auto reward = ShownDialog<PopupReward>()) reward->OnClick();
        });
    while (IsPrizeOpen()) co_await NextFrame();
    // Otherwise the timer of a prize closed after 1 of 3 seconds could click the next prize 2
    // seconds later.
    patience.Cancel();
}

void WheelDialog::OnClickedStop() {
    if (IsIdle() || !spinWheel->IsSpinning()) return;
    StopRoutines();
    spinWheel->ResetState();
    Run(StartSpinning(true));
}

void WheelDialog::OnClickedSkip() {
    if (IsIdle() || currentRewardIdx_.empty()) return;
    StopRoutines();
    // Adds all remaining slots up into one prize, which waits for the player.
    const List<int> all = std::exchange(currentRewardIdx_, kEmpty);
    MoveToState(State::Idle);
    Run(ShowPrizes(all, false));
}

void WheelDialog::OnEscapePress() {
    if (IsIdle()) CloseDialog();
}

void WheelDialog::OnClickedBackground() {
    for (const Ref<SceneObject>& panel : {pnlProbability, pnlInfo}) panel->SetActive(false);
}
void WheelDialog::OnClickedProbability() { pnlProbability->SetActive(true); }
void WheelDialog::OnClickedInfo() { pnlInfo->SetActive(true); }

}  // namespace talvenor
