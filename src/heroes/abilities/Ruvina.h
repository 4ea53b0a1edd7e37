#pragma once

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/skills/Transition.h"
#include "battle/targeting/TargetRules.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// A beam that hurts the enemies before it and heals the friends behind it.
class RuvinaUltimateAbility : public KSkill::LinearProjectile {
public:
    float AngleDirection = 96;  // to either side of its way, in degrees

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                     KSkill::Projectile& projectile) override;
};

/// The first unit around whose health holds against a threshold.
class RuvinaPassiveTerm : public KSkill::AOETerm {
public:
    float HPpercent = 0;
    RelativeValue relative{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// The health of one of those whom she watches holds against a threshold. Nobody can help whoever is falling.
class RuvinaTrigger : public SkillTrigger {
public:
    Ref<TargetBehaviour> targetBehaviour;  // whom, from the beginning on
    float HPpercent = 0;
    RelativeValue relative{};

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void Exit(Skill& skill) override;
    void SwitchCaster(Skill&, const Ref<CCharacter>&) override {}

private:
    void OnHpPercentChanged(const Ref<ICharacter>& sender, float previous, float current);

    Ref<ICharacter> senderChanged_;
    UnitHook<&CCharacter::OnChangeHPPercent, &RuvinaTrigger::OnHpPercentChanged> tracked_;
};

}  // namespace talvenor
