#pragma once

#include "battle/actions/SubAction.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor::KSkill {

/// The base of actions that affect normal attacks, mostly only every n-th. All targets share one count.
class NormalAttackCounter : public ActionStackCounter {
public:
    using Hero = const Ref<BaseCharacter>&;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) final;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) final;

protected:
    virtual void Hook(const Ref<ICharacter>& target) = 0;
    virtual void Unhook(const Ref<ICharacter>& target) = 0;
    /// Counts an event, and returns true if the action runs on it.
    bool Count();
};

/// Makes its targets dodge every n-th normal attack.
class DodgeNormalAttack : public NormalAttackCounter {
public:
    void Reset() override { hooked_.Clear(this); }

protected:
    void Hook(const Ref<ICharacter>& target) override { hooked_.Add(this, target); }
    void Unhook(const Ref<ICharacter>& target) override { hooked_.Remove(this, target); }

private:
    bool OnDodge() { return Count(); }
    UnitHook<&BaseCharacter::OnDodgeNormalAttack, &DodgeNormalAttack::OnDodge> hooked_;
};

/// Changes an attack when the event `EventOfAttack` is raised.
template <auto EventOfAttack>
class ModifiesNormalAttack : public NormalAttackCounter {
public:
    void Reset() override { hooked_.Clear(this); }

protected:
    virtual void ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) = 0;
    void Hook(const Ref<ICharacter>& target) override { hooked_.Add(this, target); }
    void Unhook(const Ref<ICharacter>& target) override { hooked_.Remove(this, target); }

private:
    void Modify(Hero attacker, Hero victim, BasicAttackData& attack) {
        ModifyAttackData(attacker, victim, attack);
    }
    UnitHook<EventOfAttack, &ModifiesNormalAttack::Modify> hooked_;
};
/// The first changes an attack when it is made, the second when it hits.
using ModifyNormalAttack_ = ModifiesNormalAttack<&BaseCharacter::OnNormalAttackWhenDo>;
using ModifyNormalAttackWhenDo_ = ModifiesNormalAttack<&BaseCharacter::OnNormalAttackWhenHit>;

/// Doubles the damage, unless the attack is critical already, and gives it another projectile.
class ModifyNormalAttack : public ModifyNormalAttack_ {
public:
    IgnoreResistant ignore{};
    std::string ProjectileTempChange;
    float _PercentApplyEffect = 100;

protected:
    void ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) override;
};

/// Adds damage, and heals the attacker, by shares of the victim's maximum HP.
class IncreaseNormalAttackDamaged : public ModifyNormalAttackWhenDo_ {
public:
    FlatValue flatBonusDamage;
    FlatValue percentBonusDamaged, percentHealing;  // shares

    IncreaseNormalAttackDamaged() = default;
    IncreaseNormalAttackDamaged(float flat, float share, float healing)
        : flatBonusDamage(flat), percentBonusDamaged(share), percentHealing(healing) {}

protected:
    void ModifyAttackData(Hero attacker, Hero victim, BasicAttackData& attack) override;
};

}  // namespace talvenor::KSkill
