#pragma once

#include "battle/actions/Burns.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/actions/SubAction.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

class BaseProjectile;

/// Lets the caster strike its targets with normal attacks at once. They can't be dodged and don't count.
class CreateInstanceBasicAttackData : public KSkill::Action {
public:
    float PercentDamaged = 1;       // a factor, also for the fury that they earn
    bool IsApplyHitEffect = false;  // with the effects that the next attack would carry
    DamageType damageType = DamageType::Physical;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

/// Gives its targets' attacks another kind of damage, and more of it.
class ConvertNormalAttackDamageToMagical : public KSkill::Action {
public:
    DamageType dmgTypeConvertTo{};
    FlatValue percentIncreaseDamaged;  // a share

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override { hooked_.Clear(this); }

private:
    void ConvertDamaged(const Ref<BaseCharacter>&, const Ref<BaseCharacter>&, BasicAttackData& attack);
    UnitHook<&BaseCharacter::OnNormalAttackWhenDo, &ConvertNormalAttackDamageToMagical::ConvertDamaged>
        hooked_;
    Ref<ICharacter> casterCaching_;
};

/// Lets its targets shoot at others, too, whenever they strike.
class ExtraNormalAttack : public KSkill::Action {
public:
    KSkill::ETypeAddNewAbilityToTarget PositionCalculate{};  // around whom the others are
    Ref<TargetBehaviour> Finded;
    FlatValue percentDamaed;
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

/// Makes a boss strike everybody that a rule finds, at once.
class EmpoweredBasicttack : public KSkill::Action {
public:
    Ref<TargetBehaviour> Finder;
    std::shared_ptr<VFXSettings> EffectAttack;
    std::string EffectHitname;                      // in place of the boss's own
    std::string SfxAttack = "SFX_Boss_{0}_Attack";  // {0} is the boss
    std::string SfxHit = "SFX_Boss_{0}_Attack_Hit";

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

private:
    void SuccubusBossAttack(BaseController& controller, const BasicAttack& attack);
    void LetGo(const Ref<ICharacter>& unit);
    Characters caching_, found_;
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
    void OwnParts() override { SubAct = CopyForBattle(SubAct); }

private:
    void OnTakeMeleeAttack(const Ref<ICharacter>& attacker, const Ref<ICharacter>& victim);
    UnitHook<&CCharacter::OnTakeDameByMeleeAttack, &TakeDameByMeleeAttack::OnTakeMeleeAttack> hooked_;
    Ref<IAbilityExecuter> cachingCaster_;
};

/// Counts the caster's hits on each target; every so many, an attack on it wounds and heals its attacker.
class DaggerEnd : public Action {
public:
    int Stack = 0;
    BleedBurned Bleed;
    FlatValue PercentDamageDeal, PercentHpLeech;  // shares

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override;

private:
    void HitAll(const Ref<IAbilityExecuter>& caster, const Characters& targets);
    void Hit(const Ref<ICharacter>& caster, const Ref<ICharacter>& target);
    void TalonHitNormalAttack(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                              BasicAttackData& attack);
    void Healing(const Ref<BaseCharacter>& attacker, const ResultDamaged& dealt);

    Map<Ref<ICharacter>, int> BeHitted;
    Ref<BaseCharacter> casterCaching;
};

}  // namespace KSkill

/// The queen of snakes: each of her attacks becomes a dark javelin that sets out a little later.
class NagaQueenAttackAction : public KSkill::Action {
public:
    KSkill::DarkJavelinProjectile projectileActionConfig;
    float updateInterval = 0.01f;
    float attackDelay = 0;
    float offsetFromStart = 0;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(KSkill::Caster, const Characters&, const Visitors&) override { Reset(); }
    void Reset() override;

private:
    void OnNormalAttackWhenDo(const Ref<BaseCharacter>& attacker, const Ref<BaseCharacter>& victim,
                              BasicAttackData& attack);
    void ModifyProjectile(BaseProjectile& projectile);
    void UpdateProjectile(float deltaTime);
    static Routine DelayToFireProjectile(Ref<NagaQueenAttackAction> self, Ref<BaseCharacter> attacker,
                                         Ref<BaseCharacter> victim, float delay);
    bool HaveAllLanded() const;

    Ref<BaseCharacter> _Owner;
    std::string oldProjectileName_;
    Ref<KSkill::DarkJavelinProjectile> projectileAction_;
    float currentInterval_ = 0;
    int waiting_ = 0;  // shots
    bool isActive_ = false;
};

}  // namespace talvenor
