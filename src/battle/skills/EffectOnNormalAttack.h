#pragma once

#include "battle/skills/Action.h"

namespace talvenor::EffectOnNormalAttack {

/// An effect that normal attacks trigger. It has completed when it has run as often as it may.
class Effect_ : public Object {
public:
    virtual bool IsCompleted() const = 0;
    virtual bool IsTrigger() const = 0;
    virtual void DoAct(KSkill::Caster executor, const Characters& targets, const Visitors& extra) = 0;
    virtual void IncreaseAmountCounter() = 0;  // uses up the attacks that it needs to fire
    virtual void DoIncreaseCounter() = 0;      // counts one attack
    virtual void TurnOffVFXWhenAttack() = 0;
};

}  // namespace talvenor::EffectOnNormalAttack
