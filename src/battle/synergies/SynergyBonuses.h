#pragma once

#include <memory>

#include "battle/actions/Resurrection.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/Action.h"
#include "battle/units/BaseCharacter.h"
#include "battle/units/UnitValues.h"
#include "battle/values/UnitHook.h"

// Synergies that change stats when something happens.
namespace talvenor::KSkill {

/// Gives each unit one token on one stat.
class RenewedToken {
public:
    /// Restarts the unit's token, or gives it a new one if it has none.
    void Renew(const Ref<ICharacter>& unit, Stat stat, const SoftCCValueTimer& pattern,
               const Ref<Object>& source);
    void TakeBack(const Ref<ICharacter>& unit) { given_.TakeBack(unit); }
    void TakeBackAll() { given_.TakeBackAll(); }

private:
    AppliedTokens<Stat> given_;
};

/// Elves attack faster after they have dodged.
class ElfSynergy : public Action {
public:
    SoftCCValueTimer PercentAttackSpeed;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void Dodge(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& unit, BasicAttackData&);
    UnitHook<&BaseCharacter::NotifyDodge, &ElfSynergy::Dodge> dodges_;
    RenewedToken speed_;
};

/// Assassins attack faster at the beginning, and again after each kill by one of them.
class AssasinSynergy : public Action {
public:
    SoftCCValueTimer PercentAttackDamaged;  // changes the speed of attacks, whatever its name
    std::shared_ptr<VFXSettings> EffectInRefresh;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

private:
    void RefreshAllExists(const Ref<ICharacter>& killer, const Ref<ICharacter>& killed);
    void Show(const Ref<ICharacter>& unit);
    UnitHook<&CCharacter::OnKill, &AssasinSynergy::RefreshAllExists> kills_;
    AppliedTokens<Stat> speed_;
};

/// Demons do more damage for each demon that has died.
class DemonSynergy : public Action, public ISonata {
public:
    float PercentAttackDamagedIncrease = 0;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
    /// Lists a revived demon, too. If it is listed already, each later death strengthens it more than once.
    void Resurrects(const Ref<ICharacter>& owner, const Ref<BaseCharacter>& unit, Vector2Int cell) override;

protected:
    void CopyParts() override;

private:
    void OnDead(const Ref<ICharacter>& fallen);
    UnitHook<&CCharacter::OnRealDead, &DemonSynergy::OnDead> deaths_;
    Characters demons_;
    AppliedTokens<Stat> attackBonuses_;
    int team_ = 0;
};

/// Enemies struck by naga gain fury more slowly.
class NagaSynergy : public Action {
public:
    SoftCCValueTimer DebuffRegenMana;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void DoWhenHit(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim, BasicAttackData&);
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &NagaSynergy::DoWhenHit> hits_;
    RenewedToken furyDebuffs_;
};

/// Every few seconds some random rangers shoot faster, and ignore a part of their victims' protection.
class RangerSynergy : public ActionOverTime {
public:
    float ChanceApplyRanger = 0;
    SoftCCValueTimer _PercentAttackSpeed;
    std::shared_ptr<VFXSettings> Effect;
    IgnoreResistant ignore{};
    float _PercentApplyEffect = 100;
    float TotalTime = 360, Interval = 3;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;
    void DoUpdate(Caster caster, const Characters& targets, float deltaTime, const Visitors& extra) override;

private:
    void ModifyAttackData(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);
    UnitHook<&BaseCharacter::OnNormalAttackWhenHit, &RangerSynergy::ModifyAttackData> chosen_;
    AppliedTokens<Stat> speed_;
    float time_ = 0;
    int picks_ = 0;
};

}  // namespace talvenor::KSkill
