#pragma once

#include "battle/actions/SubAction.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// Lets the caster strike its targets with normal attacks at once. They can't be dodged and advance no attack
/// counters.
class CreateInstanceBasicAttackData : public KSkill::Action {
public:
    float PercentDamaged = 1;       // a factor, also for the fury that the attack earns
    bool IsApplyHitEffect = false;  // adds the effects that the next attack would carry
    DamageType damageType = DamageType::Physical;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Makes its targets shoot at further units whenever they attack.
class ExtraNormalAttack : public KSkill::Action {
public:
    KSkill::ETypeAddNewAbilityToTarget PositionCalculate{};  // where the search for further units starts
    Ref<TargetBehaviour> Finded;
    FlatValue percentDamaed;  // a share: 0.25 is 25%
    int Amount = 0;
    float ManaReceive = 0;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override { hooked_.Clear(this); }

private:
    void DoCreateShoot(const Ref<ICharacter>& attacker);
    UnitHook<&CCharacter::OnReachPointAttack, &ExtraNormalAttack::DoCreateShoot> hooked_;
    Characters found_;
};

namespace KSkill {

/// Answers melee attacks on its targets with an action on the attacker.
class TakeDameByMeleeAttack : public Action {
public:
    Ref<Action> SubAct;
    float PercentApplyAct = 0;  // the chance, as a share

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override { hooked_.Clear(this); }

protected:
    void CopyParts() override { SubAct = CopyForBattle(SubAct); }

private:
    void OnTakeMeleeAttack(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim);
    UnitHook<&CCharacter::OnTakeDameByMeleeAttack, &TakeDameByMeleeAttack::OnTakeMeleeAttack> hooked_;
    Ref<IAbilityExecuter> cachingCaster_;
};

}  // namespace KSkill

}  // namespace talvenor
