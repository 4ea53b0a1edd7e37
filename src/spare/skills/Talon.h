#pragma once

#include "battle/actions/Burns.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "engine/values/Map.h"

namespace talvenor::KSkill {

/// Counts the caster's hits on each target. A normal attack that brings the count to `Stack` does more
/// damage, makes the target bleed, heals the attacker, and begins the count anew.
class DaggerEnd : public Action {
public:
    int Stack = 0;
    BleedBurned Bleed;
    FlatValue PercentDamageDeal, PercentHpLeech;  // 0.2 is 20%

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

private:
    void HitAll(const Ref<IAbilityExecuter>& caster, const Characters& targets);
    void Hit(const Ref<ICharacter>& caster, const Ref<ICharacter>& target);
    void TalonHitNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                              BasicAttackData& attack);
    void Healing(const Ref<BaseCharacter>& attacker, const ResultDamaged& dealt);

    Map<Ref<ICharacter>, int> BeHitted;
    Ref<BaseCharacter> casterCaching;
};

}  // namespace talvenor::KSkill
