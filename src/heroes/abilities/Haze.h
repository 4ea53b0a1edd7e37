#pragma once

#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillTriggers.h"
#include "heroes/abilities/BouncingOrb.h"

namespace talvenor {

namespace KSkill {

/// Fires when he has used another skill or killed a unit, and if IsInitBattle is set, also when the battle
/// begins.
class HazeAbility1Trigger : public UseAnotherSkilllTrigger {
public:
    bool IsInitBattle = false;

    void Init(Skill& skill) override;
    bool Decide(Skill& skill) override;
    void SwitchCaster(Skill& skill, const Ref<CCharacter>& caster) override {
        SkillTrigger::SwitchCaster(skill, caster);
    }
    void Reset() override;

protected:
    void Watch(CCharacter& owner) override { owner.OnKill.Add<&HazeAbility1Trigger::Check>(this); }
    void Unwatch(CCharacter& owner) override { owner.OnKill.Remove<&HazeAbility1Trigger::Check>(this); }

private:
    void Check(const Ref<ICharacter>&, const Ref<ICharacter>&);
    bool hasKilled_ = false, isFirst_ = false;
};

}  // namespace KSkill

/// An orb that drifts from enemy to enemy, hurts and slows each, and may grow on its way.
class HazeUltimateAbility : public BouncingOrb, public IAbilityTag {
public:
    SoftCCValueTimer Slow;  // slows the attack speed
    bool IsLevel3 = false;
    float PercentIncrease = 0;  // more damage for each unit reached, as a share

    AbilityTag A_Tag() const override { return AbilityTag::HazeUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;

protected:
    Ref<ICharacter> FindNext() const override;

private:
    void SlowDown(const Ref<ICharacter>& unit);

    struct Slowed {
        Ref<ICharacter> unit;
        SoftToken slow;
    };
    PooledList<Slowed> caching_;  // the units that it has reached
    DamageNormalize growth_;
};

}  // namespace talvenor
