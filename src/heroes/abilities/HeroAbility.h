#pragma once

#include "battle/skills/AbilityController.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor {

/// The base of what heroes and bosses do in ways of their own. A use is Initialize, then one DoUpdate a step
/// until Completed, then Exit, which takes back whatever is still there: a use can end at any moment, also
/// with its owner and its targets gone.
///
/// The same copy may serve the next use, so Initialize sets everything that a run changes. The actions that
/// the asset describes are copies of this object's own, to be used as they stand.
///
/// What it has begun goes on when its hero falls, unless it is a BodilyAbility.
class HeroAbility : public BaseAbility {
public:
    void EnterState(AbilityController& controller) override;
    void Initialize(AbilityController&) override {}
    void DoUpdate(AbilityController&, float) override {}
    void Exit(AbilityController&) override {}
    void TurnOffVFX() override {}
    bool IsCompleted() override { return isCompleted_ || !Owner_; }

protected:
    void OwnParts() override;
    void Completed();
    /// There is nothing to do in its steps: it gets none until it is woken or completed. Who never says so is
    /// asked in every step.
    void Sleep();
    void Wake();

    Ref<BaseCharacter> Owner_;
    Ref<AbilityController> Controller_;
};

/// One that a hero does with his own body, such as a leap or a rage: it is over when he falls.
class BodilyAbility : public HeroAbility {
public:
    bool IsCompleted() override { return HeroAbility::IsCompleted() || Owner_->IsDied(); }
};

}  // namespace talvenor
