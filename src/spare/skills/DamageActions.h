#pragma once

#include "battle/actions/DamageActions.h"
#include "battle/actions/DecreaseDamaged.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/actions/Resurrection.h"
#include "battle/actions/SubAction.h"
#include "battle/services/HealingSystem.h"
#include "battle/services/ViewUltimate.h"
#include "battle/skills/AbilityController.h"
#include "battle/skills/AbilityManager.h"
#include "battle/skills/Action.h"
#include "battle/targeting/ProjectileKinds.h"
#include "battle/units/BaseCharacter.h"
#include "battle/values/UnitHook.h"
#include "engine/time/Routine.h"

namespace talvenor {

namespace KSkill {

/// Damages its targets, and kills the caster if there are any.
class SuicideAction : public CreateDamage {
public:
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

/// Hurts each target by a percentage of the target's own attack damage.
class CreateDamageBasedOnTarget : public DamagedAction {
public:
    FlatValue PercentBasedOnCasterAttribute;
    float PercentLifeLeech = 0;
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

/// Damage by a factor of HP: the caster's or each target's.
class CreateDamageBasedOnHp : public DamagedAction {
public:
    bool IsCaster = true;
    EBuffHPType Type_{};
    FlatValue PercentFactor;
    bool IsCasterDead = false;  // the caster dies of it
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

/// Does more damage to distant targets.
class DamageExtraBasedOnDistance : public DamagedAction {
public:
    FlatValue MaxPercent, MinPercent;  // shares of the attack damage
    float MinDistance = 0, MaxDistance = 1;
    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
};

/// A projectile that strikes harder the farther it has flown or, if `IsInverse`, the less far.
class LinearProjectileBasedOnDistance : public ProjectileActionOf<RocketLinear> {
public:
    DamageNormalize modifierDamaged;
    CCNormalize modifierCCTimer;
    bool IsInverse = false;
    std::shared_ptr<VFXSettings> VfxLookAt;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile) override;
    const Visitors& ExtraSpellPower() override;

private:
    Visitors withDistance_;
};

/// Heals the unit by a share of the damage that it absorbs, except against the Naga Queen.
class ConvertDamagedToHp : public AbsorbDamaged {
public:
    FlatValue PercentConvert;  // 0.2 is 20%

protected:
    int Absorb(float amount, DamageType, bool, Hero attacker, Hero victim) override;
};

/// Kills its targets outright. Units that can come back to life still do.
class KillAction : public Action {
public:
    std::shared_ptr<VFXSettings> EffectOnTarget;

    void Act(Caster caster, const Characters& targets, const Visitors& extra) override;
    void Remove(Caster, const Characters&, const Visitors&) override {}
    void Reset() override {}
};

}  // namespace KSkill

}  // namespace talvenor
