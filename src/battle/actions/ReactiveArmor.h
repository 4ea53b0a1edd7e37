#pragma once

#include "battle/skills/Action.h"
#include "battle/units/CCharacter.h"
#include "battle/values/SoftCCValueType.h"
#include "battle/values/UnitHook.h"
#include "engine/values/Map.h"

namespace talvenor::KSkill {

/// Gives a unit a stack of defence for every normal attack that it receives, up to `MaxStack`. All stacks but
/// the first also add regeneration. Each hit restarts the time of the stacks. After that time, the next hit
/// begins with one stack again.
class ReactiveArmor : public ActionOverTime {
public:
    int MaxStack = 4;
    float StackDuration = 10;
    FlatValue PercentHpRegenPerStack = 1;
    FlatValue PercentDefensePerStack = 2;
    float Duration = 99;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

    bool NeedsNoUpdates() const override { return Duration >= TimerConstant::TIME_BATTLE; }
    virtual void DoWhenReachMaxStack(const Ref<ICharacter>&) {}
    bool TriggerCompleted() const { return Duration <= currentTimeOfSkill; }

protected:
    virtual void RemoveStack(const Ref<ICharacter>& owner);

private:
    struct StackReactive {
        SoftToken ExtraDefense, ExtraRecovery;
        int CurrentStack = 0;
    };
    void OnReceiveNormalAttack(const Ref<ICharacter>& owner, const Ref<ICharacter>& attacker);

    Map<Ref<ICharacter>, StackReactive> MappingCharacterWithStack;
    float currentTimeOfSkill = 0;
    UnitHook<&CCharacter::OnReceiveNormalAttack, &ReactiveArmor::OnReceiveNormalAttack> attacks_;
};

}  // namespace talvenor::KSkill
