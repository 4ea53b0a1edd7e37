#pragma once

#include <functional>
#include <memory>

#include "battle/services/ViewUltimate.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/targeting/ProjectileKinds.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Gumiho's ultimate. Her signature item can set its target and its fury cost.
class GumihoUltimate : public UltimateSkill {
public:
    Ref<BaseCharacter> TargetFounded;                 // for the next use only
    std::function<float(GumihoUltimate&)> FuncMana_;  // returns the fury left after the use

    void DoUseSkill() override;
    void SkillComplete() override;
    void CalculateMana() override;
};

/// Flames that mesmerise the enemies they hit. For a while, these enemies fight for Gumiho and use no skills.
class GumihoUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    TimerValue MesmerizeTime, SilentTime;
    float PercentAttackInCrease = 0;  // percent that mesmerised enemies gain
    Ref<TargetBehaviour> Term_;
    KSkill::RocketLinear Knot_;
    Ref<KSkill::Action> Damaged_;

    /// Makes the projectile that replaces her own flames.
    std::function<std::shared_ptr<KSkill::KProjectileType>()> Init;

    AbilityTag A_Tag() const override { return AbilityTag::GumihoUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

private:
    KSkill::KProjectileType& Current() { return replaced_ ? *replaced_ : Knot_; }
    void Hit(const Ref<ICharacter>& hitter, const Characters& hits, KSkill::Projectile&);
    void Bewitch(const Ref<ICharacter>& hitter, const Ref<ICharacter>& victim, const Visitors& extra) const;

    std::shared_ptr<KSkill::KProjectileType> replaced_;
    Characters beHitted_;
};

}  // namespace talvenor
