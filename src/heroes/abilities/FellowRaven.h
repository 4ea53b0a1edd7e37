#pragma once

#include <memory>

#include "battle/actions/ProjectileAction.h"

namespace talvenor {

/// His wing meets only enemies on the way out, and friends as well on the way back.
class RavenWing : public KSkill::Boomerang {
public:
    /// What one wing has dealt so far; its memory serves the next one, too.
    class Flight : public Object {
    public:
        KSkill::Projectile* wing = nullptr;
        PooledList<float> dealt;
        void Turn() { wing->collision = CollisionType::All; }
    };
    /// Of a wing that is in the air.
    std::shared_ptr<Flight> Find(const KSkill::Projectile& wing) const;
    void Reset() override;

protected:
    void InitTrajectory(KSkill::Projectile& wing) override;

private:
    std::vector<std::shared_ptr<Flight>> flights_;
};

/// There and back: what it takes from the enemies heals the friends whom it passes then.
class FellowRavenUltimate : public KSkill::ProjectileActionOf<RavenWing> {
public:
    FlatValue PercentBasedOnCasterAttribute;  // a share
    DamageType damageType{};
    FlatValue PercentLifeLeech;  // a share of each blow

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
