#include "battle/actions/ReactiveArmor.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor::KSkill {

void ReactiveArmor::Act(Caster, const Characters& targets, const Visitors&) {
    currentTimeOfSkill = 0;
    for (const Ref<ICharacter>& target : targets) attacks_.AddOnce(this, target);
}

void ReactiveArmor::OnReceiveNormalAttack(const Ref<ICharacter>& owner, const Ref<ICharacter>&) {
    StackReactive* stack = MappingCharacterWithStack.Find(owner);
    if (!stack || stack->ExtraDefense->IsCompleted()) {
        RemoveStack(owner);
        StackReactive fresh{MakePooled<SoftCCValueTimer>(StackDuration, PercentDefensePerStack.value_, 0.0f),
                            MakePooled<SoftCCValueTimer>(StackDuration, PercentHpRegenPerStack.value_, 0.0f),
                            1};
        MappingCharacterWithStack[owner] = fresh;
        owner->Give(Stat::Defense, fresh.ExtraDefense, this);
        owner->Give(Stat::RecoveryOfMissingHP, fresh.ExtraRecovery, this);
        return;
    }
    if (stack->CurrentStack < MaxStack) {
        stack->ExtraDefense->percent += PercentDefensePerStack;
        stack->ExtraRecovery->flatValue += PercentHpRegenPerStack;
    }
    const bool isMax = ++stack->CurrentStack == MaxStack;
    stack->ExtraRecovery->ResetTimer();
    owner->Restart(stack->ExtraDefense, this);
    if (isMax) DoWhenReachMaxStack(owner);
}

void ReactiveArmor::RemoveStack(const Ref<ICharacter>& owner) {
    const StackReactive* stack = MappingCharacterWithStack.Find(owner);
    if (!stack || !owner) return;
    owner->TakeBack(Stat::Defense, stack->ExtraDefense, this);
    owner->TakeBack(Stat::RecoveryOfMissingHP, stack->ExtraRecovery, this);
}

void ReactiveArmor::DoUpdate(Caster, const Characters&, float deltaTime, const Visitors&) {
    currentTimeOfSkill += deltaTime;
    if (TriggerCompleted()) Completed();
}

void ReactiveArmor::Remove(Caster, const Characters& targets, const Visitors&) {
    for (const Ref<ICharacter>& unit : targets) {
        if (!attacks_.Remove(this, unit)) continue;
        RemoveStack(unit);
        MappingCharacterWithStack.Remove(unit);
    }
}
void ReactiveArmor::Reset() {
    for (const Ref<ICharacter>& unit : attacks_.Units()) RemoveStack(unit);
    MappingCharacterWithStack.clear();
    attacks_.Clear(this);
    currentTimeOfSkill = 0;
}

}  // namespace talvenor::KSkill

namespace talvenor {
using KSkill::ReactiveArmor;
DESCRIBE(ReactiveArmor,
         MEMBERS(MaxStack, StackDuration, PercentHpRegenPerStack, PercentDefensePerStack, Duration));
}  // namespace talvenor
