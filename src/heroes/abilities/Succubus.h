#pragma once

#include "battle/actions/ProjectileAction.h"
#include "battle/skills/ActiveSkill.h"
#include "battle/units/CCharacter.h"
#include "battle/values/UnitHook.h"

namespace talvenor {

/// Succubus's ultimate. Hits give her no fury while she uses it.
class SuccubusUltimate : public UltimateSkill {
public:
    void DoUseSkill() override;
    void SkillComplete() override;
    void Exit() override;

private:
    int Prev(int) { return 0; }
    UnitHook<&CCharacter::PrevExecuteManaChange, &SuccubusUltimate::Prev> withoutFuryGain_;
};

namespace KSkill {

/// Projectiles that each carry a number, which OnSoulBack reports when they arrive.
class SuccubusSoulProjectileAction : public ProjectileAction {
public:
    Event<void(const Ref<ICharacter>& hitter, const Characters& hits, Projectile&, float data)> OnSoulBack;

    /// Sends out a soul for each target. Each of them carries `data`.
    void ActWithData(Caster caster, const Characters& targets, float data, const Visitors& extra);
    /// Has no effect that can be seen, because the VFXSettings of projectiles have their own offset.
    void setProjectileOffset(float x, float y, float z) { Kind().Offset = {x, y, z}; }
    void Reset() override;

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile) override;

private:
    struct Soul {
        std::shared_ptr<Projectile> projectile;  // held, so that no new projectile gets its address
        float data;
    };
    PooledList<Soul> souls_;
};

}  // namespace KSkill
}  // namespace talvenor
