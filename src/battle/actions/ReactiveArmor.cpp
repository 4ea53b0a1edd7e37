#include "battle/actions/ReactiveArmor.h"

#include <algorithm>

#include "battle/skills/DescribeSkill.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Pooled.h"

namespace talvenor::KSkill {

void ReactiveArmor::Act(Caster, const Characters& targets, const Visitors&) {
    currentTimeOfSkill = 0;
    for (const Ref<ICharacter>& target : targets) {
        if (!target || std::ranges::find(listenedTo_, target) != listenedTo_.end()) continue;
        listenedTo_.push_back(target);
        target->OnReceiveNormalAttack.Add<&ReactiveArmor::OnReceiveNormalAttack>(this);
    }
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

void ReactiveArmor::Release(const Ref<ICharacter>& owner) {
    RemoveStack(owner);
    MappingCharacterWithStack.Remove(owner);
    if (owner) owner->OnReceiveNormalAttack.Remove<&ReactiveArmor::OnReceiveNormalAttack>(this);
}

void ReactiveArmor::Remove(Caster, const Characters& targets, const Visitors&) {
    std::erase_if(listenedTo_, [&](const Ref<ICharacter>& unit) {
        if (std::ranges::find(targets, unit) == targets.end()) return false;
        Release(unit);
        return true;
    });
}
void ReactiveArmor::Reset() {
    for (const Ref<ICharacter>& unit : listenedTo_) Release(unit);
    listenedTo_.clear();
    currentTimeOfSkill = 0;
}

}  // namespace talvenor::KSkill

namespace talvenor {
using KSkill::ReactiveArmor;
DESCRIBE(ReactiveArmor,
         MEMBERS(MaxStack, StackDuration, PercentHpRegenPerStack, PercentDefensePerStack, Duration));
}  // namespace talvenor
