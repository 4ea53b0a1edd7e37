#pragma once

#include "battle/skills/Transition.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

struct ResultDamaged;

// --- Asked at every step

/// The owner is the last of its side.
class AloneTransitionCondition : public AbilityDecision {
public:
    bool Decide(AbilityController& controller) override;
};

/// The state has done its work: the ability goes on instead of ending.
class StateCompletedTransition : public AbilityDecision {
public:
    bool Decide(AbilityController& controller) override;
};

// --- Told by the owner's events

/// The owner's normal attack has done damage.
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

/// The owner has fallen under hard crowd control; told once.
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

/// The owner is about to lose so much HP that its percent holds against a threshold.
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
