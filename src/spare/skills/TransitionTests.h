#pragma once

#include "battle/skills/Transition.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

struct ResultDamaged;

// --- Asked at every step

/// Returns true if the owner is the last of its side.
class AloneTransitionCondition : public AbilityDecision {
public:
    bool Decide(AbilityController& controller) override;
};

/// Returns true if the state has done its work. The ability then goes on to the next state instead of ending.
class StateCompletedTransition : public AbilityDecision {
public:
    bool Decide(AbilityController& controller) override;
};

// --- Fired by the owner's events

/// Fires when a normal attack of the owner has hit.
class NormalAttackCompletedTransition : public AbilityTrigger {
public:
    void Init(AbilityController& controller) override;
    bool Decide(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void Reset() override;

private:
    void Check(const Ref<BaseCharacter>&, const ResultDamaged&);
    Ref<AbilityController> controller_;
    bool isAttackCompleted_ = false;
};

/// Fires once, when the owner has fallen under crowd control that interrupts abilities: see InterruptingCC.
class CCInterupDecision : public AbilityTrigger {
public:
    void Init(AbilityController& controller) override;
    bool Decide(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;
    void Reset() override {}

private:
    void Check();
    Ref<AbilityController> controller_;
};

/// Fires once, when damage would change the owner's HP to a percentage that compares to `Percent` as
/// `Relative` says.
class HPTriggerDecision : public AbilityTrigger {
public:
    RelativeValue Relative = RelativeValue::Smaller;
    float Percent = 10;

    void Init(AbilityController& controller) override;
    bool Decide(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void Check(const Ref<ICharacter>&, int before, int after);
    Ref<AbilityController> controller_;
    int AfterCalculateHpPercent = 0;
};

class CharacterDeadTrigger : public AbilityTrigger {
public:
    void Init(AbilityController& controller) override;
    bool Decide(AbilityController& controller) override;
    void Exit(AbilityController& controller) override;

private:
    void IsDead(const Ref<ICharacter>&);
    Ref<AbilityController> controller_;
};

}  // namespace talvenor
