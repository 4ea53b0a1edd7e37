#pragma once

#include <span>

#include "battle/targeting/Projectile.h"
#include "engine/scene/Component.h"

namespace talvenor {

class VFXSettings;

namespace KSkill {

/// An arc to the target, or to where it stood.
class ParabolType : public KProjectileType {
public:
    std::shared_ptr<VFXSettings> vfx;
    float Height = 5;
    bool IsFollowTarget = true;
    bool IsDestroyWhenHit = true;

protected:
    void InitTrajectory(Projectile& projectile) override;
    virtual Vector3 PositionLaunched() const { return EntityMarked()->Position(); }
    virtual std::shared_ptr<KTrajectory> Arc(const Ref<SceneObject>& target) const;
};

/// A straight line to the target, or a constant distance in its direction.
class RocketLinear : public KProjectileType {
public:
    std::shared_ptr<VFXSettings> vfx;
    float Speed = 5;
    float FactoryDistance = 1;  // a factor of the target's position
    bool isUseConstant = false;
    float DistanceConstant = 0;
    bool IsDestroyWhenHit = true;

protected:
    void InitTrajectory(Projectile& projectile) override;
};

/// Homes in on the target, or flies back from it.
class Ripple : public KProjectileType {
public:
    std::shared_ptr<VFXSettings> vfx;
    float Speed = 5;
    float DirectionFactor = 1;  // the larger, the slower the projectile turns
    bool IsUseYAxis = false;
    bool isRevert = false;

protected:
    void InitTrajectory(Projectile& projectile) override;
};

/// Flies to the target and back.
class Boomerang : public KProjectileType {
public:
    int EmitPerWave = 1;
    std::shared_ptr<VFXSettings> vfx;
    float Speed = 5;

protected:
    void InitTrajectory(Projectile& projectile) override;
};

/// The daggers thrown at one target, in a fan. Raises `HitMax` with the units that all of them have struck on
/// their way back, and raises it again with each later hit.
class WaveDagger : public Object {
public:
    int MaxDaggerPerwave = 3;
    int AngleBetweenDagger = 30;  // degrees

    Event<void(const Ref<ICharacter>& owner, const Characters& units)> HitMax;
    bool IsCompleted() const { return CounterProjectileCompleted >= MaxDaggerPerwave; }
    /// Tracks the daggers that fly at its target. Daggers beyond MaxDaggerPerwave aren't tracked.
    void SetUp(std::span<const std::shared_ptr<Projectile>> daggers);
    /// Returns how far the dagger with this number, from 0, is turned away from the target.
    Quaternion DaggerRotation(int dagger) const;

private:
    void AddProjectile(Projectile& dagger);
    void CounterProjectilesCompleted() { ++CounterProjectileCompleted; }
    void HitByDagger(const Ref<ICharacter>& owner, const Characters& hits, Projectile& dagger);

    int CounterProjectileCompleted = 0;
    struct Struck {
        Ref<ICharacter> unit;
        int hits;
    };
    std::vector<Struck> BeHit;
    Characters AllCharacterHitThreeDagger;
};

/// A fan of daggers for each target.
class DaggerFan : public KProjectileType {
public:
    WaveDagger Dagger;
    std::shared_ptr<VFXSettings> vfx;
    float Speed = 5;

    Event<void(const Ref<ICharacter>& owner, const Characters& units)> HitMax;
    void Reset() override;

protected:
    void CreateFor(const Ref<ICharacter>& target, Volley& volley) override;
    void InitTrajectory(Projectile&) override {}
    virtual void InitDagger(Projectile& dagger, Quaternion fan) = 0;

private:
    std::vector<std::shared_ptr<WaveDagger>> Daggers_;
};

/// Daggers that fly straight and don't come back.
class DarkJavelin : public DaggerFan {
public:
    Vector3 fireOffset{0};
    std::string CameraShakePerWave;
    bool IsDontDestroyWhenTargetIsDead = false;
    float DistanceConstant = 10;
    bool IsDestroyWhenHit = false;
    float offsetFromStart = 0;

    const Volley& CreateNew(const Characters& targets) override;

protected:
    std::shared_ptr<Projectile> CreateNewProjectile() override;
    void InitDagger(Projectile& dagger, Quaternion fan) override;

private:
    void Check(const Ref<ICharacter>& owner, const Characters& hits, Projectile& projectile);
};

/// Daggers that fly past the target, pause, and come back.
class Shadowblade : public DaggerFan {
public:
    Event<void()> OnReach;  // a dagger comes back

protected:
    void InitDagger(Projectile& dagger, Quaternion fan) override;
};

/// A blade that flies past the target and waits there until other code calls it back.
class ConditionalSwingbackProjectile : public KProjectileType {
public:
    bool IsUseYAxis = false;
    std::shared_ptr<VFXSettings> vfx;
    float Speed = 5;
    Event<void(Projectile&)> setProjectile;  // a projectile is ready, and can be called back later

protected:
    void InitTrajectory(Projectile& projectile) override;
};

/// An arc that can go on to another target.
class MultiTargetParabolProjectile : public ParabolType {
public:
    Event<void(Projectile&)> OnInitTrajectory;
    /// Returns true if each projectile has completed, or rests until it gets another target.
    bool IsCompletedWhenAllProjectileHit() const override;

protected:
    void InitTrajectory(Projectile& projectile) override;
    std::shared_ptr<KTrajectory> Arc(const Ref<SceneObject>& target) const override;
};

}  // namespace KSkill

}  // namespace talvenor
