#pragma once

#include "battle/skills/Action.h"
#include "battle/targeting/Trajectory.h"
#include "battle/values/IEntity.h"

namespace talvenor {

class SceneObject;
class VFXSettings;

/// Which units a projectile can hit.
ENUM(CollisionType, int, Owner = 1, IgnoreOwner = 2, Target = 4, TargetAndOwner = 5, AllEnemies = 8,
     OwnerAndAllEnemies = 9, AllTeamate = 16, All = 25)

namespace KSkill {

class KProjectileType;

/// One projectile of a skill. It flies along its trajectory, moves its visual effect along, and reports the
/// units that it hits, each of them once until ClearBeHit or a new trajectory.
class Projectile : public Object {
public:
    using Hit = void(const Ref<ICharacter>& owner, const Characters& hits, Projectile&);

    Event<Hit> OnHits;
    Event<void()> OnCompleted;  // the flight is over
    Ref<IAbilityExecuter> Owner;
    int IdTeamOwner = 0;  // the side that the owner, who may be mesmerized, fought for at the start
    Ref<ICharacter> Target;
    KProjectileType* ProjectileOwner = nullptr;
    bool IsCompletedWhenHit = false;
    bool isLookAt = false;
    bool IsUseYAxis = false;
    Vector3 Offset{0};  // of the effect
    float radius = 0.5f;
    CollisionType collision = CollisionType::Target;
    Ref<SceneObject> beAdd;  // the effect

    void SetPath(std::shared_ptr<KTrajectory> trajectory);
    KTrajectory* Path() const { return path.get(); }
    void DoLaunch();
    void Update(float deltaTime);
    bool IsCompleted() const { return !path || path->IsCompleted(); }
    void ClearBeHit() { BeHitted.clear(); }
    /// Makes the projectile fly past a unit, until ClearBeHit or a new trajectory.
    void Spare(const Ref<ICharacter>& unit) { BeHitted.push_back(unit); }
    /// Ends the flight without an event.
    void ResetAll();
    Vector3 Position() const { return CurrentPosition; }
    float DistanceTraveled() const { return DistanceTraveled_; }
    /// Returns the distance flown, as a share of the straight way from start to end. It can exceed 1.
    float NormalizeDistance() const;

private:
    void Fly(float deltaTime);
    void Collide();
    void DespawnEffect();
    bool Touches(ICharacter& unit) const;
    bool IsMeant(const Ref<ICharacter>& unit) const;

    std::shared_ptr<KTrajectory> path;
    bool hasLanded_ = false;
    Vector3 m_Begin{0}, m_End{0};  // as the trajectory began; it may lead elsewhere later
    Vector3 CurrentPosition{0};
    float DistanceTraveled_ = 0;
    Characters BeHitted, hits_;
};

/// How the projectiles of a skill fly, as set by its designer.
class KProjectileType : public Object {
public:
    CollisionType TypesOfCollision = CollisionType::Target;
    int MaxProjectile = 3;  // the most targets; -1: no limit
    float Radius = 0.5f;
    Vector3 Offset{0};

    Ref<IAbilityExecuter> Owner;
    Ref<IEntity> EntityMarked_;
    Characters except;
    using Volley = std::vector<std::shared_ptr<Projectile>>;
    Volley Projectiles;
    Event<Projectile::Hit> OnHits;  // for a hit by any of them, after the projectile's own event

    /// Returns the marked entity, or else the caster. Most projectiles start there.
    Ref<IEntity> EntityMarked() const { return EntityMarked_ ? EntityMarked_ : Ref<IEntity>(Owner); }

    /// Makes a volley. Handlers of its hits have to be added before it is launched.
    virtual const Volley& CreateNew(const Characters& targets);
    void Launch();
    /// Makes and launches a volley that needs no such handlers.
    void LaunchWave(const Characters& newTarget) {
        CreateNew(newTarget);
        Launch();
    }
    void DoUpdate(float deltaTime);
    virtual bool IsCompletedWhenAllProjectileHit() const;
    virtual void Reset();

protected:
    /// Adds the projectiles for one target to the volley.
    virtual void CreateFor(const Ref<ICharacter>& target, Volley& volley);
    virtual std::shared_ptr<Projectile> CreateNewProjectile();
    /// Gives a projectile its trajectory and its effect, unless CreateFor does so. A projectile that gets no
    /// trajectory has completed.
    virtual void InitTrajectory(Projectile& projectile) = 0;
    Ref<SceneObject> MarkedObject() const;
    /// Attaches an effect to the projectile. With `isLookAt`, the effect turns in the direction of flight.
    void Attach(Projectile& projectile, const std::shared_ptr<VFXSettings>& vfx, bool isLookAt = true);

private:
    Volley volley_;
};

}  // namespace KSkill
}  // namespace talvenor
