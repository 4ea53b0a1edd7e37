#pragma once

#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ItemGrid;
class Label;
class Slider;
class SpinWheel;
struct ConfigWheelOfFortuneMilestoneRewardRecord;

/// The wheel of the event: a ticket for each spin. The prizes are the player's as soon as the server has
/// drawn them; the wheel then shows them one after the other, from the last to the first.
class PopupWheelOfFortune : public UIDialog {
public:
    Ref<Label> txtTicket, txtProgress, txtEndsIn, txtDropEndsIn;
    Ref<Label> txtNumSpin, txtNumSpinMulti;  // what the buttons cost
    Ref<Label> txtStop;
    Ref<SceneObject> btnSpin, btnSpinMulti, btnStop, btnSkip, notiSpin, notiSpinMulti;
    Ref<SceneObject> pnlChest;
    Ref<Slider> progressBar;
    Ref<SpinWheel> spinWheel;
    Ref<SceneObject> ChestTooltip, pnlProbability, pnlChances, pnlInfo;  // lie over it for a while
    Ref<ItemGrid> Rewards;                                               // of a chest
    float TimeAutoSpin = 3;  // seconds until a prize closes by itself

    void OnClickedSpin(int num);
    void OnClickedStop();
    void OnClickedSkip();
    void OnClickedBackground();
    void OnClickedGetMore();
    void OnClickedProbability();
    void OnClickedInfo();

    void ClaimChest(const ConfigWheelOfFortuneMilestoneRewardRecord& chest);
    void ShowChestReward(const ConfigWheelOfFortuneMilestoneRewardRecord& chest);

    void Shown() override;
    void Hidden() override;
    /// Only between the spins.
    void OnEscapePress() override;

private:
    enum class State { Idle, Spin };

    void MoveToState(State state);
    void UpdateNumTicket();
    void RenderPanelProgress();
    void CountDown();
    void MarkAsSeen();
    void ShowWhatIsLeft();
    /// One spin and one prize after the other; the first prize comes without a spin when it was stopped.
    Routine StartSpinning(bool isStopped);
    /// Goes on when the player has taken them, or some seconds later.
    Routine ShowPrizes(List<int> slots);

    State state_ = State::Idle;
    List<int> currentRewardIdx_ = kEmpty;  // slots that were won and not yet shown
    Claim claim_{this};
};

}  // namespace talvenor
