#pragma once

#include <memory>

#include "battle/services/ViewUltimate.h"
#include "battle/skills/SkillTriggers.h"
#include "battle/targeting/Trajectory.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

namespace KSkill {

/// He has used another skill, or killed somebody; or the battle begins.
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
class HazeUltimateAbility : public HeroAbility, public IAbilityTag {
public:
    int Bounce = 4;  // whom it reaches in all
    float RadiusCollision = 0.5f, SpeedOrb = 9;
    Ref<TargetBehaviour> Finder;
    Ref<KSkill::Action> Damaged;
    SoftCCValueTimer Slow;  // of attacks
    std::shared_ptr<VFXSettings> VFX;
    bool IsLevel3 = false;
    float PercentIncrease = 0;  // more damage with each one reached, as a share

    AbilityTag A_Tag() const override { return AbilityTag::HazeUltimate; }
    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void DoActions(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override;

private:
    Ref<ICharacter> FindNext() const;
    void FlyToNext();
    void SlowDown(const Ref<ICharacter>& unit);

    struct Slowed {
        Ref<ICharacter> unit;
        SoftToken slow;
    };
    PooledList<Slowed> caching_;  // whom it has reached
    Ref<ICharacter> target_;
    std::shared_ptr<FollowTrajectory> way_;
    Vector3 orb_{0};
    Ref<SceneObject> seen_;
    int reached_ = 0;
    DamageNormalize growth_;
};

}  // namespace talvenor
