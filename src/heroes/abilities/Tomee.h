#pragma once

#include "battle/actions/DamageActions.h"
#include "battle/actions/ProjectileAction.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"
#include "heroes/abilities/HeroAbility.h"

namespace talvenor {

/// Lets Tomee lock onto an enemy and shoot at it.
class TomeeUltimateAbility : public HeroAbility {
public:
    Ref<KSkill::LinearProjectile> tomeeProjectileActionConfig;
    Ref<TargetBehaviour> projectileTargetFinder;
    std::shared_ptr<VFXSettings> lockTargetVfxSettings;

    /// Raised when the shot has killed its victim.
    Event<void(const Ref<ICharacter>&)> OnUltKillTarget;

    void Initialize(AbilityController& controller) override;
    void DoUpdate(AbilityController& controller, float deltaTime) override;
    void Exit(AbilityController& controller) override;
    void TurnOffVFX() override { TurnOff(lockTargetVfxSettings); }

private:
    void OnProjectileHitTarget(const Ref<ICharacter>&, const Characters& hits, KSkill::Projectile&);
    void OnProjectileAfterHitTarget(const Ref<ICharacter>&, const Characters& hits, KSkill::Projectile&);
    void OnOwnerOrTargetDied() { TurnOffVFX(); }

    Characters targets_;
    bool isTargetAliveBeforeUltDame_ = false;
    UnitHook<&CCharacter::OnRealDead, &TomeeUltimateAbility::OnOwnerOrTargetDied> duel_;
};

/// Deals more damage to units with little HP left, and with critical hits.
class DamageTomeeUltimateLevel3 : public KSkill::CreateDamageAndSubAction {
public:
    float PercentHPCritical = 0;
    FlatValue FactorDamageCritical = 2;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
};

}  // namespace talvenor
