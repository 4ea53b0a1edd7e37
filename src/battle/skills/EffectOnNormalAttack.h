#pragma once

#include "battle/skills/Action.h"

namespace talvenor::EffectOnNormalAttack {

/// Something that normal attacks set off. Completed when it has run its allowed number of times.
class Effect_ : public Object {
public:
    virtual bool IsCompleted() const = 0;
    virtual bool IsTrigger() const = 0;
    virtual void DoAct(KSkill::Caster executor, const Characters& targets, const Visitors& extra) = 0;
    virtual void IncreaseAmountCounter() = 0;  // takes a stack's worth off its counter after it has fired
    virtual void DoIncreaseCounter() = 0;      // counts one attack
    virtual void TurnOffVFXWhenAttack() = 0;
};

}  // namespace talvenor::EffectOnNormalAttack
