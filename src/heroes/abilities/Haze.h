#pragma once

#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillTriggers.h"
#include "heroes/abilities/BouncingOrb.h"

namespace talvenor {

namespace KSkill {

/// Fires when the owner uses another active skill or kills a unit. If IsInitBattle is set, it also fires when
/// the battle begins.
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

/// An orb that drifts from enemy to enemy, and hurts and slows each. At the highest level, it deals more
/// damage with each hit.
class HazeUltimateAbility : public BouncingOrb, public IAbilityTag {
public:
    SoftCCValueTimer Slow;  // slows the attack speed
    bool IsLevel3 = false;
    float PercentIncrease = 0;  // extra damage for each earlier hit: 0.2 is 20%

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
