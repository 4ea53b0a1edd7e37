#pragma once

#include "battle/actions/ProjectileAction.h"
#include "battle/actions/Resurrection.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// A curse that homes in on its target. It can start at any place, such as that of the dead unit that had it
/// before.
class LeoricCurseProjectile : public KSkill::Ripple {
public:
    void SetStartPosition(Vector3 place) { start_ = place; }

protected:
    void InitTrajectory(KSkill::Projectile& projectile) override;

private:
    Vector3 start_{0};
};

class LeoricCurseProjectileAction : public KSkill::ProjectileActionOf<LeoricCurseProjectile> {
public:
    void ActWithStartPosition(KSkill::Caster caster, const Characters& targets, Vector3 start,
                              const Visitors& extra);
};

/// Revives a unit, and runs further actions on it when it has lost all its HP again.
class LeoricPassive1Level3 : public KSkill::Resurrection {
public:
    std::vector<Ref<KSkill::Action>> ActWhenDead;

    void Reset() override;
    void AfterResurrection(const Ref<ICharacter>& unit) override;

protected:
    void CopyParts() override;

private:
    void IntoVampire(const Ref<ICharacter>& unit, int previous, int current);
    UnitHook<&CCharacter::OnHPChange, &LeoricPassive1Level3::IntoVampire> watched_;
};

}  // namespace talvenor
