#include "battle/services/SkillDamage.h"

#include "battle/hud/HUDTextManager.h"
#include "battle/synergies/RaceCounter.h"
#include "battle/units/BaseCharacter.h"

namespace talvenor {

float SkillDamage::Factor(Caster caster, const Ref<BaseCharacter>& target) {
    const Ref<BaseCharacter> hero = caster.As<BaseCharacter>();
    return hero ? RaceCounter::CalculateFactor(hero, target) : 1;
}

ResultDamaged SkillDamage::Deal(Caster caster, const Ref<ICharacter>& target, float amount, DamageType type,
                                bool isCritical) {
    if (!target || !target->IsTargetable()) return {.Status = EResultDamaged::Block};
    return DealExactly(caster, target, amount * Factor(caster, target.As<BaseCharacter>()), type, isCritical);
}

ResultDamaged SkillDamage::DealExactly(Caster caster, const Ref<ICharacter>& target, float amount,
                                       DamageType type, bool isCritical) {
    const Ref<BaseCharacter> unit = target.As<BaseCharacter>();
    if (!unit || unit->IsDied()) return {.Status = EResultDamaged::Block};
    const ResultDamaged result = unit->OnTakeSkillDamage(
        {.amount = amount, .type = type, .isCritical = isCritical, .attacker = caster.As<BaseCharacter>()});
    HUDTextManager::SpawnHUD(result, unit->Position());
    return result;
}

}  // namespace talvenor
