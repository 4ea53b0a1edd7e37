#pragma once

#include "battle/actions/AuraAction.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/actions/SubAction.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

namespace KSkill {

/// Runs actions on a unit that lands attacks or uses skills, up to `Limit` times.
class TrackingCharacter : public AuraAction {
public:
    bool IsResetWhenEndSkill = false;
    bool OnNormalAttack = false, OnUseSkill = false;
    std::vector<Ref<Action>> BuffWhenTrigger;
    int Limit = 5;  // -1: no limit

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void CopyParts() override { CopyForBattle(BuffWhenTrigger); }
    virtual void DoTrigger(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim);
    virtual void DoMaxStack(const Ref<ICharacter>&, const Ref<ICharacter>&) {}

    Map<Ref<ICharacter>, int> beAdded;  // how often each has triggered
    Ref<IAbilityExecuter> caster;

private:
    void AttackHit(const Ref<ICharacter>& unit, const Ref<ICharacter>& victim);
    void WhenUseSkill(const Ref<ICharacter>& unit, const std::shared_ptr<Skill>&) {
        AttackHit(unit, nullptr);
    }
    UnitHook<&CCharacter::WhenAttackHit, &TrackingCharacter::AttackHit> attacks_;
    UnitHook<&CCharacter::OnUseSkill, &TrackingCharacter::WhenUseSkill> skills_;
};

/// The base of actions that react to deaths.
class BaseTrackingDead : public ActionOverTime {
public:
    bool IsResetWhenEndSkill = false;
    std::shared_ptr<VFXSettings> EffectOnMarker;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster, const Characters&, float, const Visitors&) override {}

protected:
    virtual void IsDead(const Ref<ICharacter>& unit) = 0;
    int Tracked() const { return static_cast<int>(tracked_.Units().size()); }

    int counterTargetTrigger = 0;  // deaths counted so far
    Ref<IAbilityExecuter> caster;

private:
    void Died(const Ref<ICharacter>& unit) { IsDead(unit); }
    UnitHook<&CCharacter::OnRealDead, &BaseTrackingDead::Died> tracked_;
};

/// Starts abilities whenever one of its targets dies.
class TrackingDead : public BaseTrackingDead {
public:
    ETypeAddNewAbilityToTarget TypeAddAbility_{}, TypeMarker_{};  // the dead unit, or the caster
    std::vector<Ref<BaseAbility>> AllAbilitiesWhenTrigger;

protected:
    void IsDead(const Ref<ICharacter>& unit) override;
};

/// Sends a projectile, the soul, to each target that dies and back to the caster.
class CreateSoul : public BaseTrackingDead {
public:
    SwingbackProjectile projectile;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

protected:
    void IsDead(const Ref<ICharacter>& unit) override;

private:
    std::vector<Ref<SwingbackProjectile>> projectiles_;
};

/// Makes its targets ghosts for a while.
class DeathDefied : public ActionOverTime {
public:
    TimerValue timeExists = 4;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override { currentTime_ = 0; }
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

private:
    float currentTime_ = 0;
};

}  // namespace KSkill
}  // namespace talvenor
