#include "heroes/abilities/DarknessArise.h"

#include "battle/presentation/ProfileDummyHero.h"
#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/draw/Shape.h"

namespace talvenor {

DESCRIBE(DarknessArise, Extends<KSkill::DoCreateDamage>(),
         MEMBERS(TimeIncrease, IsRefreshWhenNormalAttackOrUseSkill));
DESCRIBE(LightingAttack, Extends<KSkill::CreateDamage>(), Member<&Self::LightingEffect_>("_LightingEffect"));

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

void LightingAttack::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    CreateDamage::Act(caster, targets, extra);
    const Ref<ICharacter> unit = caster.As<ICharacter>();
    if (!LightingEffect_ || !unit) return;
    const Vector3 start = ProfileDummyHero::Torso(unit);
    for (const Ref<ICharacter>& target : targets) {
        if (!target) continue;
        const Ref<SceneObject> effect = LightingEffect_->SpawnAt(start);
        LineRenderer* line = effect ? effect->GetInChildren<LineRenderer>() : nullptr;
        if (!line) return;
        line->inWorld = true;
        line->points = {start, ProfileDummyHero::Torso(target)};
    }
}

}  // namespace talvenor
