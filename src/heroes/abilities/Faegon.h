#pragma once

#include <memory>

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/SkillTrigger.h"
#include "battle/units/CCharacter.h"

namespace talvenor {

/// Fires when the owner is hit, if at least CoolDown seconds have passed since the last use or the beginning.
class FaegonTrigger : public SkillTrigger {
public:
    float CoolDown = 8;

    void Init(Skill& skill) override;
    bool Decide(Skill&) override { return isHitted_ && currentTime_ >= CoolDown; }
    void Exit(Skill& skill) override;
    void Reset() override;

protected:
    void Watch(CCharacter& owner) override;
    void Unwatch(CCharacter& owner) override;

private:
    void OnTakeDamaged(const Ref<ICharacter>&, const Ref<ICharacter>&, float);
    void DoUpdate(float deltaTime) { currentTime_ += deltaTime; }
    float currentTime_ = 0;
    bool isHitted_ = false;
};

/// A projectile with an effect that shows its target.
class FaegonUltimateProjectile : public KSkill::LinearProjectile {
public:
    std::shared_ptr<VFXSettings> VfxLookAt;

    void Act(KSkill::Caster caster, const Characters& targets, const Visitors& extra) override;
    void Reset() override;
};

}  // namespace talvenor
