#pragma once

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/skills/Transition.h"
#include "battle/targeting/TargetRules.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// A beam that hurts the enemies in front of it and heals the friends behind it.
class RuvinaUltimateAbility : public KSkill::LinearProjectile {
public:
    float AngleDirection = 96;  // to either side of its direction, in degrees

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                     KSkill::Projectile& projectile) override;
};

/// Finds the first unit in range whose HP is above or below HPpercent, as `relative` says.
class RuvinaPassiveTerm : public KSkill::AOETerm {
public:
    float HPpercent = 0;
    RelativeValue relative{};

    void Func(const Ref<IAbilityExecuter>& caster, Vector3 position, Characters& found) override;
};

/// Fires when the HP of a watched unit is above or below HPpercent, as `relative` says. Ignores dying units,
/// which can't be helped any more.
class RuvinaTrigger : public SkillTrigger {
public:
    Ref<TargetBehaviour> targetBehaviour;  // the watched units, chosen at the start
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
