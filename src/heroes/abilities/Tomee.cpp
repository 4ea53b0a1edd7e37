#include "heroes/abilities/Tomee.h"

#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor {

DESCRIBE(TomeeUltimateAbility,
         MEMBERS(tomeeProjectileActionConfig, projectileTargetFinder, lockTargetVfxSettings));
DESCRIBE(DamageTomeeUltimateLevel3, Extends<KSkill::CreateDamageAndSubAction>(),
         MEMBERS(PercentHPCritical, FactorDamageCritical));

void TomeeUltimateAbility::Initialize(AbilityController&) {
    isTargetAliveBeforeUltDame_ = false;
    if (!Owner_ || !projectileTargetFinder || !tomeeProjectileActionConfig) return Completed();
    targets_ = Find(projectileTargetFinder);
    if (targets_.empty()) return Completed();
    SpawnOn(lockTargetVfxSettings, targets_.front(), true);
    duel_.AddOnce(this, targets_.front());
    duel_.AddOnce(this, Owner_);
    KSkill::LinearProjectile& shot = *tomeeProjectileActionConfig;
    shot.OnHitTargets.Add<&TomeeUltimateAbility::OnProjectileHitTarget>(this);
    shot.OnAfterHitTargets.Add<&TomeeUltimateAbility::OnProjectileAfterHitTarget>(this);
    shot.Start(Owner_, targets_, {});
}

void TomeeUltimateAbility::DoUpdate(AbilityController&, float deltaTime) {
    if (isCompleted_) return;
    const Ref<KSkill::LinearProjectile> shot = tomeeProjectileActionConfig;
    if (!Owner_ || !shot) return Completed();
    shot->DoUpdate(Owner_, targets_, deltaTime, {});
    if (shot && shot->IsCompleted) Completed();  // the shot has missed
}

void TomeeUltimateAbility::OnProjectileHitTarget(const Ref<ICharacter>&, const Characters& hits,
                                                 KSkill::Projectile&) {
    isTargetAliveBeforeUltDame_ = !hits.empty() && hits.front() && !hits.front()->IsDied();
}

void TomeeUltimateAbility::OnProjectileAfterHitTarget(const Ref<ICharacter>&, const Characters& hits,
                                                      KSkill::Projectile&) {
    Completed();
    if (isTargetAliveBeforeUltDame_ && !hits.empty() && hits.front() && hits.front()->IsDied())
        OnUltKillTarget(hits.front());
}

void TomeeUltimateAbility::Exit(AbilityController&) {
    duel_.Clear(this);
    if (!tomeeProjectileActionConfig) return;
    tomeeProjectileActionConfig->OnHitTargets.Remove<&TomeeUltimateAbility::OnProjectileHitTarget>(this);
    tomeeProjectileActionConfig->OnAfterHitTargets.Remove<&TomeeUltimateAbility::OnProjectileAfterHitTarget>(
        this);
    tomeeProjectileActionConfig->Reset();
}

void DamageTomeeUltimateLevel3::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    if (targets.empty()) return;
    const DamagedHasVistior record = CalculateFlatValueFromAttribute(caster, extra);
    const Ref<ICharacter> self = caster.As<ICharacter>();
    float dealt = 0;
    for (const Ref<ICharacter>& each : Characters(targets)) {
        const Ref<BaseCharacter> target = each.As<BaseCharacter>();
        if (!target || target->IsDied()) continue;
        const bool isNearlyDone = target->CurrentHpPercent() <= PercentHPCritical || record.IsCritical;
        const float damage = isNearlyDone ? record * FactorDamageCritical : record.value_;
        if (Hit(caster, target, damage, record.IsCritical, false) >= 0) dealt += record;
        ShowHit(caster, target, false);
        if (self && !target->IsAlive()) DoSubAct(caster, {self}, extra);
    }
    PlayHitSound(caster);
    Leech(caster, dealt, extra);
}

}  // namespace talvenor
