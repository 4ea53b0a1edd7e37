#include "heroes/abilities/Diggy.h"

#include "battle/services/HealingSystem.h"
#include "battle/services/ShieldManager.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/CharacterAttribute.h"
#include "engine/core/Pooled.h"

namespace talvenor {

DESCRIBE(DiggyBrew, MEMBERS(PercentAttack, PercentPerHpFall), Member<&Self::Defense_>("_Defense"),
         MEMBERS(Vfx));
DESCRIBE(DiggyAbility1, MEMBERS(brew, Term));
DESCRIBE(DiggyShield, Extends<KSkill::CreateShield>(),
         MEMBERS(PercentBasedOnOriginAttack, PercentHealingPerTick, VfxHeal));

void DiggyBrew::Give(const Ref<BaseCharacter>& diggy, const Characters& targets,
                     const Visitors& extra) const {
    if (!diggy || targets.empty()) return;
    HealingSystem::DiggyHeal(diggy, targets, diggy->AttackDamage() * PercentAttack, PercentPerHpFall, extra);
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        target->Give(Stat::Defense, MakePooled<BuffTimer_>(Defense_), diggy);
        SpawnOn(Vfx, target);
    }
}

void DiggyAbility1::Initialize(AbilityController& controller) {
    const Characters targets = Find(Term);
    brew.Give(Owner_, targets, controller.GetAllModifier());
    Completed();
}

float DiggyShield::CalculateFlatValueFromAttribute(KSkill::Caster caster, const Visitors& extra) {
    const Ref<BaseCharacter> diggy = caster.As<BaseCharacter>();
    ShieldValue strength = diggy ? PercentBasedOnOriginAttack * diggy->OriginAttackDamge : 0;
    return strength_ = strength.Accept(extra);
}
void DiggyShield::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    shielded_ = targets;
    time_ = 0;
    heals_ = 0;
    ViewUltimate::Add(caster.As<BaseCharacter>(), Ref<IAbilityTag>(this), targets);
    for (const Ref<CreateShield>& earlier : ShieldManager::Instance().ShieldAction)
        if (const Ref<DiggyShield> bubbles = earlier.As<DiggyShield>()) bubbles->RemoveVfx(targets);
    CreateShield::Act(caster, targets, extra);
    ViewUltimate::Remove(Ref<IAbilityTag>(this));
}
void DiggyShield::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                           const Visitors& extra) {
    CreateShield::DoUpdate(caster, targets, deltaTime, extra);
    if (time_ >= static_cast<float>(heals_) && time_ <= TimeExsist.value_) {
        ++heals_;
        std::erase_if(shielded_, [this](const Ref<ICharacter>& unit) { return !unit || !IsContains(unit); });
        if (const Ref<ICharacter> diggy = caster.As<ICharacter>(); diggy && !shielded_.empty())
            HealingSystem::Heal(diggy, shielded_, strength_ * PercentHealingPerTick, extra, 0);
        for (const Ref<ICharacter>& unit : shielded_) SpawnOn(VfxHeal, unit);
    }
    time_ += deltaTime;
}

}  // namespace talvenor
