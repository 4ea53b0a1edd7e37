#pragma once

#include "battle/skills/AbilityController.h"
#include "battle/skills/BaseAbility.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor {

/// The base of abilities that belong to one hero or boss. A use calls Initialize, then DoUpdate in every step
/// until Completed, then Exit. Exit takes back everything that is still in effect, because a use can end at
/// any moment, even when its owner and its targets are gone.
///
/// The next use may get the same object, so Initialize has to reset everything that a use changes. Each
/// object has its own copies of the actions in its asset, so it can use them directly.
///
/// An ability goes on when its hero dies, unless it is an AbilityUntilDeath.
class HeroAbility : public BaseAbility {
public:
    void EnterState(AbilityController& controller) override;
    void Initialize(AbilityController&) override {}
    void DoUpdate(AbilityController&, float) override {}
    void Exit(AbilityController&) override {}
    void TurnOffVFX() override {}
    bool IsCompleted() override { return isCompleted_ || !Owner_; }

protected:
    void CopyParts() override;
    void Completed();
    /// Pauses DoUpdate until Wake or Completed. An ability that never sleeps is updated in every step.
    void Sleep();
    void Wake();

    Ref<BaseCharacter> Owner_;
    Ref<AbilityController> Controller_;
};

/// An ability that a hero performs with his own body, such as a charge, so it ends when he dies.
class AbilityUntilDeath : public HeroAbility {
public:
    bool IsCompleted() override { return HeroAbility::IsCompleted() || Owner_->IsDied(); }
};

}  // namespace talvenor
