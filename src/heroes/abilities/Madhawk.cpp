#include "heroes/abilities/Madhawk.h"

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "battle/units/BaseController.h"
#include "battle/units/BasicDamagedCreater.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(MadhawkPassive, MEMBERS(SFXname, PercentBasedOnCasterAttribute, EffectOnTarget));

void MadhawkPassive::Act(KSkill::Caster caster, const Characters& targets, const Visitors&) {
    const Ref<BaseCharacter> madhawk = caster.As<BaseCharacter>();
    if (!madhawk || targets.empty()) return;
    const Characters struck = targets;  // a copy, because a blow may change the list behind `targets`
    for (const Ref<ICharacter>& target : struck) {
        const Ref<BaseCharacter> victim = target.As<BaseCharacter>();
        if (!victim) continue;
        const float damage = BasicDamagedCreater::Attack(madhawk, victim).DamagedValue;
        const BasicAttack blow = BasicAttackCreater::Create();
        blow->attacker = madhawk;
        blow->Launcher = &madhawk->Owner();
        blow->dmgDealt = blow->preMitigatedDamage = damage * PercentBasedOnCasterAttribute.value_;
        blow->dmgType = DamageType::Magical;
        blow->ManaReceivePercent = 0;
        madhawk->GetEffectOnNormalAttack(blow->EffectsOnNormalAttack);
        ShowHit(caster, victim, false);
        victim->Controller().TakeBasicAttackNotIncreateCounter_(*blow);
    }
    PlayHitSound(caster);
}

}  // namespace talvenor
