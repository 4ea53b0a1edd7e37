#pragma once

#include <memory>

#include "battle/actions/ProjectileAction.h"

namespace talvenor {

/// The wing that FellowRaven throws. On its way out it only hits enemies, on its way back friends as well.
class RavenWing : public KSkill::Boomerang {
public:
    /// The damage that one wing has dealt so far. Pooled, so the next wing reuses its memory.
    class Flight : public Object {
    public:
        KSkill::Projectile* wing = nullptr;
        PooledList<float> dealt;
        void Turn() { wing->collision = CollisionType::All; }
    };
    /// Returns the flight of a wing, or null.
    std::shared_ptr<Flight> Find(const KSkill::Projectile& wing) const;
    void Reset() override;

protected:
    void InitTrajectory(KSkill::Projectile& wing) override;

private:
    std::vector<std::shared_ptr<Flight>> flights_;
};

/// Sends wings out and back. On its way back, a wing heals friends by a part of the damage that it has dealt.
class FellowRavenUltimate : public KSkill::ProjectileActionOf<RavenWing> {
public:
    FlatValue PercentBasedOnCasterAttribute;  // a share of his attack damage
    DamageType damageType{};
    FlatValue PercentLifeLeech;  // heals friends by this share of each hit

    AbilityTag A_Tag() const override { return AbilityTag::FellowUltimate; }
    void DoUpdate(KSkill::Caster caster, const Characters& targets, float deltaTime,
                  const Visitors& extra) override;

protected:
    void DoActionHit(const Ref<ICharacter>& owner, const Characters& hits, KSkill::Projectile& wing) override;

private:
    void DoCreateDamage(const Ref<ICharacter>& owner, const Characters& enemies, RavenWing::Flight& flight);
    void DoIncreaseHp(const Ref<ICharacter>& owner, const Characters& friends,
                      const RavenWing::Flight& flight) const;
};

}  // namespace talvenor
