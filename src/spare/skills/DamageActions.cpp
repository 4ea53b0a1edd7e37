/*
 * Skill actions that turn attack, HP or distance into damage, and a few that kill or heal instead.
 * The damage actions work out a value, let the visitors in extra change it, and pass it to Hit.
 * Where life leech needs a total, a negative result from Hit isn't counted. The projectile action
 * leaves the damage to its base class and sets the values that its modifiers work with.
 */
#include "spare/skills/DamageActions.h"

#include <algorithm>

#include "battle/board/ChessManager.h"
#include "battle/board/KMathf.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/presentation/VFXOnRig.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/services/LifeLeechSystem.h"
#include "battle/services/SkillDamage.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/targeting/FinderCharacter.h"
#include "battle/units/AIController.h"
#include "battle/units/BaseAIBehavior.h"
#include "battle/units/BossCharacter.h"
#include "model/battle/SpecialUnits.h"

namespace talvenor {
namespace KSkill {

void SuicideAction::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    if (targets.empty()) return;
    // Worked out once and before the caster dies, so all targets share one value and one critical
    // result, and the death can't alter them.
    const DamagedHasVistior record = CalculateFlatValueFromAttribute(caster, extra);
    if (const Hero self = caster.As<BaseCharacter>()) self->ImDead();
    float dealt = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        if (!target) continue;
        // The sum takes the value of the record, not what Hit returns: 120 on three targets, one
        // of them with a negative result, gives 240 for Leech.
        if (Hit(caster, target, record, record.IsCritical, true) >= 0) dealt += record;
        ShowHit(caster, target, false);
    }
    PlayHitSound(caster);
    Leech(caster, dealt, extra);
}

void CreateDamageBasedOnTarget::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    float dealt = 0;
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        if (!target || !target->IsTargetable()) continue;
        DamagedHasVistior record(PercentBasedOnCasterAttribute / 100, damageType);
        // The visitors change the percentage, which is then multiplied by the attack. With 50
        // percent, a target attack of 200 and no visitors, this is 0.5 * 200 = 100.
        record.value_ = target->AttackDamage() * record.Accept(extra);
        if (Hit(caster, target, record, record.IsCritical, false) >= 0) dealt += record;
        ShowHit(caster, target, true);
    }
    if (targets.empty()) return;
    PlayHitSound(caster);
    // A plain heal, as for damage over time: life leech stats and rules don't apply.
    if (const Ref<ICharacter> self = caster.As<ICharacter>())
        self->ReceiveHp(self, dealt * FlatValue(PercentLifeLeech).Accept(extra) / 100, 0);
}

void CreateDamageBasedOnHp::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        const Ref<ICharacter> measured = IsCaster ? caster.As<ICharacter>() : Ref<ICharacter>(target);
        if (!target || !measured) continue;
        const float max = static_cast<float>(measured->MaxHP());
        // HP above the maximum counts as nothing lost. PercentFactor is a plain factor, not
        // divided by 100: for Lost, a maximum of 1000, 400 HP left and a factor of 0.1 give 600 *
        // 0.1 = 60.
        const float hp = Type_ == EBuffHPType::Maximum ? max
                         : Type_ == EBuffHPType::Lost  ? std::max(0.0f, max - measured->CurrentHp())
                                                       : measured->CurrentHp();
        DamagedHasVistior record(PercentFactor, damageType);
        record.value_ = hp * record.Accept(extra);
        Hit(caster, target, record.AcceptWithData(extra, Ref<ICharacter>(target)), false, true);
    }
    // Comes after the loop, so that the caster's death can't change hits that are measured by its
    // HP.
    if (!targets.empty() && IsCasterDead)
        if (const Hero self = caster.As<BaseCharacter>()) self->ImDead();
}

void DamageExtraBasedOnDistance::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    // The attack range replaces the MaxDistance from the data whenever the caster is a
    // BaseCharacter.
    if (const Hero self = caster.As<BaseCharacter>()) MaxDistance = self->AttackRange();
    for (size_t i = 0; i < targets.size(); ++i) {
        const Hero target = targets[i].As<BaseCharacter>();
        if (!target || !caster) continue;
        const auto distance = static_cast<float>(KMathf::CurrentRange(*caster, *target));
        // A MaxDistance of zero would divide by zero, so it counts as full distance.
        const float share = MaxDistance > 0 ? std::clamp(distance / MaxDistance, 0.0f, 1.0f) : 1;
        // MinPercent is the floor. With a range of 4, MaxPercent 2 and MinPercent 0.8, a distance
        // of 3 gives 0.75 * 2 = 1.5, while a distance of 1 gives 0.5, which is raised to 0.8.
        DamagedHasVistior record(std::max(MinPercent.value_, share * MaxPercent), damageType);
        Hit(caster, target, AttackOf(caster) * record.Accept(extra), false, true);
    }
}

const Visitors& LinearProjectileBasedOnDistance::ExtraSpellPower() {
    // Starts from a new copy on each call, or the modifiers would pile up. The list refers to the
    // two members by address, so it must not outlive this object.
    withDistance_ = extraData;
    withDistance_.push_back(&modifierDamaged);
    withDistance_.push_back(&modifierCCTimer);
    return withDistance_;
}

void LinearProjectileBasedOnDistance::Act(Caster caster, const Characters& targets, const Visitors& extra) {
    ProjectileAction_::Act(caster, targets, extra);
    Aim(VfxLookAt, caster, targets);
}

void LinearProjectileBasedOnDistance::DoActionHit(const Ref<ICharacter>& owner, const Characters& hits,
                                                  Projectile& projectile) {
    const float flown = std::clamp(projectile.NormalizeDistance(), 0.0f, 1.0f);
    // Both modifiers must be set before the base class handles the hit, and go back to 0
    // afterwards so that the distance of one hit doesn't carry over. After 0.75 of the way they
    // get 0.75, or 0.25 if IsInverse.
    modifierDamaged.normalizeTime = modifierCCTimer.normalizeTime = IsInverse ? 1 - flown : flown;
    ProjectileAction_::DoActionHit(owner, hits, projectile);
    modifierDamaged.normalizeTime = modifierCCTimer.normalizeTime = 0;
}

void LinearProjectileBasedOnDistance::Reset() {
    ProjectileAction_::Reset();
    TurnOff(VfxLookAt);
}

int ConvertDamagedToHp::Absorb(float amount, DamageType, bool, Hero attacker, Hero victim) {
    // The heal follows from the damage taken but doesn't lower the result: 50 taken at 0.2 heals
    // 10, before any spell power, and still returns 50.
    const int taken = PrevCalculateDamaged(amount);
    if (!(attacker.As<BossCharacter>() && attacker->Id() == kNagaQueen))
        victim->ReceiveHp(victim, PercentConvert.Accept(cachingSpellPower) * static_cast<float>(taken), 0);
    return taken;
}

void KillAction::Act(Caster, const Characters& targets, const Visitors&) {
    for (size_t i = 0; i < targets.size(); ++i) {
        const Ref<BaseCharacter> unit = targets[i].As<BaseCharacter>();
        if (!unit) continue;
        unit->ImDead();
        SpawnOn(EffectOnTarget, unit);
    }
}

}  // namespace KSkill

using namespace KSkill;

DESCRIBE(CreateDamageBasedOnTarget, Extends<DamagedAction>(),
         MEMBERS(PercentBasedOnCasterAttribute, PercentLifeLeech));
DESCRIBE(SuicideAction, Extends<CreateDamage>());

DESCRIBE(CreateDamageBasedOnHp, Extends<DamagedAction>(), MEMBERS(IsCaster), Member<&Self::Type_>("Type"),
         MEMBERS(PercentFactor, IsCasterDead));

DESCRIBE(DamageExtraBasedOnDistance, Extends<DamagedAction>(),
         MEMBERS(MaxPercent, MinPercent, MinDistance, MaxDistance));

DESCRIBE(LinearProjectileBasedOnDistance, Extends<ProjectileAction_>(), Member<&Self::kind>("rocket"),
         MEMBERS(modifierDamaged, modifierCCTimer, IsInverse, VfxLookAt));

DESCRIBE(ConvertDamagedToHp, Extends<AbsorbDamaged>(), MEMBERS(PercentConvert));

DESCRIBE(KillAction, MEMBERS(EffectOnTarget));

}  // namespace talvenor
