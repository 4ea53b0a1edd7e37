#pragma once

#include "battle/skills/Action.h"
#include "battle/units/CCharacter.h"
#include "battle/values/CCValueType.h"
#include "battle/values/UnitHook.h"

namespace talvenor::KSkill {

/// Forces the caster to attack its target for a while, or until the target dies.
class ForceCasterAttackTarget : public Action {
public:
    CCValueTimer valueModify;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void WhenTargetDead(const Ref<ICharacter>& target);
    void Release(const Ref<ICharacter>& target, Caster caster);
    Map<Ref<ICharacter>, CCToken> caching_;
    Ref<IAbilityExecuter> casterCached_;
    UnitHook<&CCharacter::OnRealDead, &ForceCasterAttackTarget::WhenTargetDead> deaths_;
};

/// The rule by which a unit chooses its target. FarthestInAttackRange is the same as Default.
ENUM(FindTargetType, int, Default, Farthest, FarthestInAttackRange, NearestInAttackRange, LowestHP)

}  // namespace talvenor::KSkill
