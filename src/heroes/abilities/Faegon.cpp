#include "heroes/abilities/Faegon.h"

#include "battle/presentation/VFXSettings.h"
#include "battle/skills/DescribeSkill.h"
#include "foundation/Timer.h"

namespace talvenor {

DESCRIBE(FaegonTrigger, Extends<SkillTrigger>(), MEMBERS(CoolDown));
DESCRIBE(FaegonUltimateProjectile, Extends<KSkill::LinearProjectile>(), MEMBERS(VfxLookAt));

void FaegonTrigger::Init(Skill& skill) {
    Reset();
    SkillTrigger::Init(skill);
    Timer::Leave<&FaegonTrigger::DoUpdate>(this);
    Timer::Follow<&FaegonTrigger::DoUpdate>(this);
}
void FaegonTrigger::Exit(Skill& skill) {
    Timer::Leave<&FaegonTrigger::DoUpdate>(this);
    Reset();
    SkillTrigger::Exit(skill);
}
void FaegonTrigger::Reset() {
    isHitted_ = false;
    currentTime_ = 0;
}
void FaegonTrigger::Watch(CCharacter& owner) {
    owner.OnPrevCalculateTakeDamge.Add<&FaegonTrigger::OnTakeDamaged>(this);
}
void FaegonTrigger::Unwatch(CCharacter& owner) {
    owner.OnPrevCalculateTakeDamge.Remove<&FaegonTrigger::OnTakeDamaged>(this);
}
void FaegonTrigger::OnTakeDamaged(const Ref<ICharacter>&, const Ref<ICharacter>&, float) {
    isHitted_ = true;
    Fire();
}

void FaegonUltimateProjectile::Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) {
    LinearProjectile::Act(caster, targets, extra);
    Aim(VfxLookAt, caster, targets);
}
void FaegonUltimateProjectile::Reset() {
    LinearProjectile::Reset();
    TurnOff(VfxLookAt);
}

}  // namespace talvenor
