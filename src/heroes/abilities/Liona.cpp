#include "heroes/abilities/Liona.h"

#include "battle/presentation/Shaker.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"

namespace talvenor {

DESCRIBE(LionaPassive1, Extends<KSkill::DecreaseDamaged>(),
         MEMBERS(Scale, Duration, subActWhenCompleted, CameraShake));

void LionaPassive1::ScaleTo(Hero unit, float size) const { Tween::ScaleTo(&unit->Owner(), size, Duration); }

void LionaPassive1::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    caster_ = caster.As<ICharacter>();
    DecreaseDamaged::Act(caster, targets, extra);
    isBuffed_ = true;
}

void LionaPassive1::Setup(Hero unit) {
    DecreaseDamaged::Setup(unit);
    const float size = sizes_[unit] = unit->GetTransform().LocalScale().x;
    ScaleTo(unit, size * Scale);
}

/// Shrinks a unit to the size that it had before. Only the first unit gets subActWhenCompleted.
void LionaPassive1::UnSet(Hero unit) {
    DecreaseDamaged::UnSet(unit);
    if (const float* size = sizes_.Find(unit)) ScaleTo(unit, *size);
    if (!isBuffed_) return;
    isBuffed_ = false;
    if (!subActWhenCompleted || !caster_ || !unit->IsAlive()) return;
    Shaker::Shake(CameraShake);
    subActWhenCompleted->Act(caster_, {unit}, caster_->GetPowerSpellFactor());
}

void LionaPassive1::Reset() {
    DecreaseDamaged::Reset();
    isBuffed_ = false;
    if (IsResetWhenEndSkill && subActWhenCompleted) subActWhenCompleted->Reset();
}

}  // namespace talvenor
