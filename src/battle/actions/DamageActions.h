#pragma once

#include "battle/services/HealingSystem.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/Action.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;

namespace KSkill {

/// A base for actions that deal damage: it plays the sound and the effects of a hit, and passes the damage on
/// to the unit.
class DamagedAction : public Action {
public:
    std::string SFXname = "SFX_Hero_{0}_Ultimate_Hit";  // {0} is the caster's hero
    DamageType damageType{};
    std::shared_ptr<VFXSettings> EffectAtTarget, EffectOnTarget;

    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}

protected:
    using Hero = Ref<BaseCharacter>;
    /// Deals an amount of damage, multiplied by the factor for the races of caster and target. Returns the
    /// damage after all protection, or -1 if the hit was blocked.
    float Hit(Caster caster, const Hero& target, float amount, bool isCritical, bool isRounded);
    void ShowHit(Caster caster, const Hero& target, bool hasDirection);
    void PlayHitSound(Caster caster);
};

/// Deals a percentage of the caster's attack damage. If a visitor makes the hit on one target critical, the
/// hits on the targets after it are critical, too.
class CreateDamage : public DamagedAction, public IAbilityTag {
public:
    FlatValue PercentBasedOnCasterAttribute;
    FlatValue PercentLifeLeech;
    std::string CameraShake;
    AbilityTag Tag = AbilityTag::NONE;

    AbilityTag A_Tag() const override { return Tag; }
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    virtual DamagedHasVistior CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra);

protected:
    void Leech(Caster caster, float dealt, const Visitors& extra);
};

/// Runs further actions on the caster for each unit it kills.
class CreateDamageAndSubAction : public CreateDamage {
public:
    std::vector<Ref<Action>> subActionWhenTargetDead;
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;

protected:
    void CopyParts() override { CopyForBattle(subActionWhenTargetDead); }
    virtual void DoSubAct(Caster caster, const Characters& targets, const Visitors& extra);
};

class CreateDamageHasCriticalPercent : public CreateDamage {
public:
    bool UseSetting = true;  // take PercentCriticalRate, not the caster's rate
    FlatValue PercentCriticalRate;
    FlatValue FactorDamageCritical = 2;
    DamagedHasVistior CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;
};

/// Deals damage to its targets at once, and again at each interval.
class DoCreateDamage : public ActionOverTime {
public:
    std::string SFXname = "SFX_Hero_{0}_Ultimate_Hit";
    std::string CameraShake;
    FlatValue PercentBasedOnMaxHPCaster, PercentBasedOnCasterAttribute, flatDamage;
    DamageType damageType{};
    FlatValue PercentLifeLeech;
    float Duration = 0, Interval = 0;
    std::shared_ptr<VFXSettings> EffectAtTarget, EffectOnTarget;

    void Act(Caster, const Characters&, const Visitors&) override {}
    void Remove(Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
    virtual float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra);
    virtual void CreateDamage(Caster caster, const Characters& targets, const Visitors& extra);

protected:
    float currentOverTime = 0;
    int amount = 0;  // ticks so far
};

}  // namespace KSkill
}  // namespace talvenor
