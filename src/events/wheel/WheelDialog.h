#pragma once

#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ConfigWheelOfFortune;
class Label;
class SpinWheel;

/// A dialog with a wheel to spin. The prizes are the player's as soon as the server has drawn them; the wheel
/// then shows them one after the other, from the last to the first.
class WheelDialog : public UIDialog {
public:
    Ref<SpinWheel> spinWheel;
    Ref<Label> txtStop;
    Ref<SceneObject> btnStop, btnSkip;
    Ref<SceneObject> pnlProbability, pnlChances, pnlInfo;  // lie over it for a while
    float TimeAutoSpin = 3;                                // seconds until a prize closes by itself

    void OnClickedStop();
    void OnClickedSkip();
    virtual void OnClickedBackground();
    void OnClickedProbability();
    void OnClickedInfo();

    /// Closes the dialog, but only between spins.
    void OnEscapePress() override;

protected:
    enum class State { Idle, Spin };

    void ShowWheel(const ConfigWheelOfFortune& table);
    virtual void MoveToState(State state);
    bool IsIdle() const { return state_ == State::Idle; }
    /// Spins for the prizes that were won, given as slots of the table.
    void SpinFor(const List<int>& won);
    virtual void OnAllShown() { MoveToState(State::Idle); }

    Claim claim_{this};

private:
    void ShowWhatIsLeft();
    /// Shows one spin and one prize after the other. With `isStopped` the first prize comes without a spin.
    Routine StartSpinning(bool isStopped);
    /// Ends when the player has taken the prizes, or after some seconds.
    Routine ShowPrizes(List<int> slots);

    const ConfigWheelOfFortune* table_ = nullptr;
    State state_ = State::Idle;
    List<int> currentRewardIdx_ = kEmpty;  // slots that were won and not yet shown
};

}  // namespace talvenor
