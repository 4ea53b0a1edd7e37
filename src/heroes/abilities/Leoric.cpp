#include "heroes/abilities/Leoric.h"

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "engine/core/Pooled.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(LeoricCurseProjectile, Extends<KSkill::Ripple>());
DESCRIBE(LeoricCurseProjectileAction, Extends<KSkill::ProjectileAction_>(), Member<&Self::kind>("curseProjectile"));
DESCRIBE(LeoricPassive1Level3, Extends<KSkill::Resurrection>(), MEMBERS(ActWhenDead));

void LeoricCurseProjectile::InitTrajectory(KSkill::Projectile& projectile) {
    if (isRevert && MarkedObject()) return Ripple::InitTrajectory(projectile);
    const Ref<SceneObject> target = projectile.Target ? &projectile.Target->Owner() : nullptr;
    projectile.IsUseYAxis = IsUseYAxis;
    projectile.SetPath(MakePooled<FollowTrajectory>(start_, target, Speed, Radius, DirectionFactor));
    Attach(projectile, vfx);
    if (vfx) projectile.Offset = vfx->Offset;
}

void LeoricCurseProjectileAction::ActWithStartPosition(KSkill::Caster caster, const Characters& targets,
                                                       Vector3 start, const Visitors& extra) {
    kind.SetStartPosition(start);
    Act(caster, targets, extra);
}

void LeoricPassive1Level3::CopyParts() {
    Resurrection::CopyParts();
    CopyForBattle(ActWhenDead);
}

void LeoricPassive1Level3::AfterResurrection(const Ref<ICharacter>& unit) { watched_.AddOnce(this, unit); }

void LeoricPassive1Level3::IntoVampire(const Ref<ICharacter>& unit, int, int current) {
    if (current >= 1) return;
    const Ref<ICharacter> fallen = unit;
    watched_.Remove(this, fallen);
    KSkill::ActAll(ActWhenDead, casterCaching, {fallen}, extraCaching);
}

void LeoricPassive1Level3::Reset() {
    Resurrection::Reset();
    watched_.Clear(this);
    KSkill::Each(ActWhenDead, [](KSkill::Action& action) { action.Reset(); });
}

}  // namespace talvenor
