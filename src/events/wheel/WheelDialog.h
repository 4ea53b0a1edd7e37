#pragma once

#include "engine/time/Routine.h"
#include "engine/values/List.h"
#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class ConfigWheelOfFortune;
class Label;
class SpinWheel;
struct GiftPack;

/// A dialog with a wheel to spin. The player owns the prizes as soon as the server has drawn them. The wheel
/// only shows them.
class WheelDialog : public UIDialog {
public:
    Ref<SpinWheel> spinWheel;
    Ref<Label> txtStop;
    Ref<SceneObject> btnStop, btnSkip;
    Ref<SceneObject> pnlProbability, pnlChances, pnlInfo;  // pnlChances is the list in pnlProbability
    float TimeAutoSpin = 3;                                // seconds until a prize closes by itself

    void OnClickedStop();
    void OnClickedSkip();
    virtual void OnClickedBackground();
    void OnClickedProbability();
    void OnClickedInfo();

    /// Closes the dialog if IsIdle().
    void OnEscapePress() override;

protected:
    enum class State { Idle, Spin };

    void ShowWheel(const ConfigWheelOfFortune& table);
    virtual void MoveToState(State state);
    bool IsIdle() const { return state_ == State::Idle; }
    /// Spins for prizes that the player has already won. `won` has their slots in the table.
    void SpinToPrizes(const List<int>& won);
    virtual void OnAllShown() { MoveToState(State::Idle); }
    /// Returns whether a prize closes by itself after a full spin.
    virtual bool ClosesPrizes() const { return true; }

    Claim claim_{this};

private:
    void ShowRemainingSpins();
    /// Shows one spin and one prize after the other. With `isStopped`, the first prize is shown without a
    /// spin.
    Routine StartSpinning(bool isStopped);
    /// Shows prizes until the player closes them. With `closes`, they close by themselves after some seconds.
    Routine ShowPrizes(List<int> slots, bool closes);
    GiftPack PrizesOf(const List<int>& slots) const;

    const ConfigWheelOfFortune* table_ = nullptr;
    State state_ = State::Idle;
    List<int> currentRewardIdx_ = kEmpty;  // slots that were won and not yet shown
};

}  // namespace talvenor
