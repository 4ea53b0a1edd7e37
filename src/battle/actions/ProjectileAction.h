#pragma once

#include "battle/actions/SubAction.h"
#include "battle/services/ViewUltimate.h"
#include "battle/targeting/ProjectileKinds.h"

namespace talvenor::KSkill {

/// Delivers a skill by projectiles: sends waves of them at its targets and acts on the units that they hit.
/// It isn't over before all have landed and their lasting actions have ended.
class ProjectileAction_ : public ActionOverTime, public IAbilityTag {
public:
    AbilityTag Tag_ = AbilityTag::NONE;  // ultimates report their hits to ViewUltimate
    std::string ShakepWave;
    float Duration = 0;
    float Interval = 0;  // between waves; 0: one wave
    std::vector<Ref<Action>> actionWhenHitEnemies, actionWhenHitTeamate;
    ETypeAddNewAbilityToTarget typeAddNewAbilityToTarget{};  // where nested projectiles start
    std::vector<Ref<ActionOverTime>> ActionOvertimeWhenHitEnemies;

    Event<Projectile::Hit> OnHitTargets, OnAfterHitTargets;
    bool IsHit() const { return isHit; }
    AbilityTag A_Tag() const override { return Tag_; }

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;
    void Clear() override { Kind().Reset(); }  // or else projectiles in flight would stay
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

    void SetLaunchFrom(const Ref<IEntity>& entity) { Kind().EntityMarked_ = entity; }
    void IgnoreUnit(const Ref<ICharacter>& unit);
    /// Returns the kind of projectile that this action launches.
    virtual KProjectileType& Kind() = 0;

protected:
    void CopyParts() override;
    virtual void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile);
    virtual const Visitors& ExtraSpellPower() { return extraData; }
    /// Shows an effect that points from the caster to each target.
    static void Aim(const std::shared_ptr<VFXSettings>& vfx, Caster caster, const Characters& targets);
    /// Sorts the units that were hit into the owner's enemies and its own side.
    void SplitBySide(const Ref<ICharacter>& owner, const Characters& hits);
    /// Report the hits to ViewUltimate, and to the owner's other skills.
    void NotifyUltimate(const Ref<ICharacter>& owner, const Characters& hits);
    void NotifySkillController(const Ref<ICharacter>& owner, const Characters& hits);

    Visitors extraData;
    Characters enemies_, teammates_;
    bool isStopped_ = false;  // no further waves

private:
    void StartLastingActions(const Ref<ICharacter>& owner);
    void EndOverTime(bool all);
    std::vector<Ref<ActionOverTime>> ActionsOverTimeInGame;
    BattleCopies overTimeCopies_;
    float currentOverTime = 0;
    int amount = 0;  // waves so far
    bool isHit = false;
};

template <class K>
class ProjectileActionOf : public ProjectileAction_ {
public:
    K kind;
    KProjectileType& Kind() override { return kind; }
};

class LinearProjectile : public ProjectileActionOf<RocketLinear> {};
class ProjectileAction : public ProjectileActionOf<Ripple> {};
class ParabolProjectile : public ProjectileActionOf<ParabolType> {};
class SwingbackProjectile : public ProjectileActionOf<Boomerang> {};
class ConditionalSwingbackProjectileAction : public ProjectileActionOf<ConditionalSwingbackProjectile> {};

/// Runs `actionWhenHitEnemies` on all units that it hits, whatever their side.
class DarkJavelinProjectile : public ProjectileActionOf<DarkJavelin> {
public:
    bool IsSendCharacterHittedToAnotherAbility = false;
    void SetOffsetFromStart(float offset) { kind.offsetFromStart = offset; }

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile) override;
};

/// Strikes on the way out and on the way back. A further action runs on units that every dagger has hit on
/// its way back.
class ShadowbladeProjectile : public ProjectileActionOf<Shadowblade> {
public:
    Ref<Action> HitWhenBack, HitMaxDagger;
    Event<Projectile::Hit> OnHitTargetsWhenBack;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void CopyParts() override;
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile) override;

private:
    void ActHitMax(const Ref<ICharacter>& owner, const Characters& units);
};

/// Sends a projectile that flies on from target to target.
class MultiTargetParabolProjectileAction : public ProjectileActionOf<MultiTargetParabolProjectile> {
public:
    Ref<TargetBehaviour> extraTargetFinder;
    int totalExtraTarget = 0;                   // after so many hits, no projectile flies on
    bool isSetCodeToFindTargetInstead = false;  // other code chooses the next target

    void Reset() override;

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile) override;

private:
    int currentExtraTargetCount = 0;
    Characters found_;
};

}  // namespace talvenor::KSkill
