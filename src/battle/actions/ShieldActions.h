#pragma once

#include "battle/services/ShieldSystem.h"
#include "battle/skills/Action.h"

namespace talvenor {

class BaseCharacter;
class VFXSettings;

namespace KSkill {

/// Gives its targets a shield for a while. `remaining_` tells how much each unit's shield can still absorb.
/// The shield of a unit that isn't in it absorbs nothing, even while it lasts.
class CreateShield : public ActionOverTime {
public:
    using Unit = const Ref<ICharacter>&;

    DamageType damageType{};  // the kind of damage that the shields absorb
    std::shared_ptr<VFXSettings> EffectOnTarget;
    TimerValue TimeExsist = 3;

    Ref<IAbilityExecuter> Owner;
    Event<void(CreateShield&, Unit)> OnShieldBroken;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

    /// End a unit's shield: Break raises an event, BeBroken doesn't.
    virtual void Break(Unit unit);
    void BeBroken(Unit unit);
    bool IsContains(Unit unit) const { return remaining_.Contains(unit); }
    float Remaining(Unit unit) const { return remaining_.Get(unit); }
    /// Raises what is left of all running shields by a share of it.
    void IncreaseValueToShield(float share);
    /// Adds to the shield of one unit.
    void Strengthen(Unit unit, float amount);
    void RemoveVfx(const Characters& units);
    void RemoveVfx(Unit unit);

protected:
    virtual void AddShield(Unit victim, Caster caster, const Visitors& extra);
    /// Returns how much a unit's shield absorbs by the caster's stats, before the receiver's amplification.
    virtual float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) = 0;
    virtual void OnAbsorbed(Unit, float /*share*/) {}
    const ShieldRef& Give(Unit victim, Caster caster, const Visitors& extra, float seconds);
    /// Restores a unit's shield to its full strength.
    void Refill(Unit victim, Caster caster, const Visitors& extra);
    void ClearAllShield();
    void Register();

    float currentOverTime = 0;
    float lifetime_ = 0;
    Map<Ref<ICharacter>, float> remaining_;

    virtual float Absorb(Shield&, Unit attacker, Unit victim, DamagedHasVistior& hit);

private:
    void BrokenByAttack(Shield&, Unit, Unit victim, DamagedHasVistior*) { Break(victim); }
    void Expire(Shield& shield);
    float AmountFor(Unit victim, Caster caster, const Visitors& extra);

    std::vector<ShieldRef> created_;
};

class ShieldBasedOnMaxHp : public CreateShield {
public:
    FlatValue PercentBasedOnMaxHP;  // a share: 0.25 is 25%

protected:
    float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;
};

/// A shield that is stronger with each unit around the caster. When the first of these shields breaks or runs
/// out, an action runs on the units around its bearer.
class ShieldMaxHpExtra : public ShieldBasedOnMaxHp {
public:
    FlatValue ExtraPerUnit;  // a share of the maximum HP, too
    int Range = 0;
    RelationShip relationShip{};
    Ref<Action> SubAction;
    bool IsEndSubWhenEndSkill = false;

    Event<void(Unit)> OnShieldBreak;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;
    void Break(Unit unit) override;

protected:
    void AddShield(Unit victim, Caster caster, const Visitors& extra) override;
    float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;

private:
    Characters Around(const IAbilityExecuter& caster, const IEntity& middle) const;

    Ref<IAbilityExecuter> caster_;
    bool isBreaked_ = false;
    std::vector<Ref<Action>> running_;
};

/// Heals the shielded unit by a part of what it absorbs.
class ShieldHealByDame : public CreateShield {
public:
    FlatValue percentBasedOnCasterAttackDamage;
    float percentHealFromDame = 0;

protected:
    float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;
    void OnAbsorbed(Unit victim, float share) override;
};

class BuffShield : public CreateShield {
public:
    FlatValue PercentBasedOnCasterAttackDamage, PercentBasedOnCasterDefense, flatDamage;

protected:
    float CalculateFlatValueFromAttribute(Caster caster, const Visitors& extra) override;
};

/// Removes all shields from its targets.
class BreakShield : public Action {
public:
    std::shared_ptr<VFXSettings> EffectBreak;
    Ref<Action> _SubAction;  // runs on the same targets

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}

    /// Removes all shields of one unit, without raising OnShieldBroken.
    static void BreakAllShields(const Ref<ICharacter>& unit);

protected:
    void CopyParts() override { _SubAction = CopyForBattle(_SubAction); }
};

}  // namespace KSkill
}  // namespace talvenor
