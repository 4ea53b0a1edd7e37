#include "heroes/abilities/DarknessArise.h"

#include "battle/presentation/ProfileDummyHero.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/draw/Shape.h"

namespace talvenor {

DESCRIBE(DarknessArise, Extends<KSkill::DoCreateDamage>(),
         MEMBERS(TimeIncrease, IsRefreshWhenNormalAttackOrUseSkill));

void DarknessArise::Act(KSkill::Caster caster, const Characters&, const Visitors&) {
    IsIncreasedTime_ = false;
    const Ref<BaseCharacter> unit = caster.As<BaseCharacter>();
    if (!IsRefreshWhenNormalAttackOrUseSkill || !unit) return;
    strikes_.AddOnce(this, unit);
    skills_.AddOnce(this, unit);
}

void DarknessArise::Reset() {
    DoCreateDamage::Reset();
    strikes_.Clear(this);
    skills_.Clear(this);
}

void DarknessArise::DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                             const Visitors& extra) {
    if (IsCompleted) return;
    if (currentOverTime >= Interval * static_cast<float>(amount)) CreateDamage(caster, targets, extra);
    currentOverTime += deltaTime;
    if (currentOverTime > Duration + (IsIncreasedTime_ ? TimeIncrease : 0)) Completed();
}

}  // namespace talvenor
