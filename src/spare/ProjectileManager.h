#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/values/Map.h"

namespace talvenor {

class BaseCharacter;

ENUM(TargetFilter, int, Enemy, Ally, EnemyAndAlly)
ENUM(ProjectileMoveType, int, StraightThrough, Chasing, MoveToPoint, Linked, RollBack)

/// The data of a projectile: how it flies and whom it hits. Skills and normal attacks have other projectiles.
struct ProjectileData {
    std::string Id;  // the name of its object
    std::string ProjectileEffectId, OnDestroyEffectId, OnEndEffectId;
    float CollisionSize = 0;
    float LifeTime = 0;
    float StartingSpeed = 0;
    /// Possible keys: "max_distance_can_fly", "max_target_be_collided", "lookat_target", "radius" (of a link,
    /// in cells) and "DontDestroyWhenHitTarget".
    Map<std::string, std::string> CustomAttributes = kEmpty;
    bool IsHittingWhenFlying = false;  // hits units along its way, and nothing at the end
    talvenor::TargetFilter TargetFilter{};
};

/// Where a projectile goes, and what is called when it hits.
struct ProjectileLaunch {
    ProjectileMoveType moveType{};
    Ref<SceneObject> launcher;
    Vector3 from{0}, to{0};  // `to` only counts without a target
    Ref<SceneObject> target;
    std::function<void(const Ref<SceneObject>& hit)> OnHit;  // `hit` is empty if it hit nothing
};

/// A projectile in flight. It goes back to the pool however its flight ends.
class DataProjectile : public Component {
public:
    void Launch(std::shared_ptr<const ProjectileData> data, ProjectileLaunch launch);
    void OnEnabled() override;
    void OnDisabled() override;

private:
    enum class Arrival { No, AtTarget, TimeOver, Lost };
    void DoUpdate(float deltaTime);
    bool Fly(float deltaTime);  // false when it can't go on
    Arrival HasArrived() const;
    void HitOnTheWay();
    void End(Arrival arrival);
    bool IsTimeOver() const;
    bool IsMeant(const BaseCharacter& unit) const;
    void Show(const std::string& effect) const;
    template <class T>
    T Attribute(std::string_view name, T missing) const;
    bool IsSet(std::string_view name) const;

    std::shared_ptr<const ProjectileData> data_;
    ProjectileLaunch launch_;
    Ref<BaseCharacter> launcherCharacter_;
    Vector3 direction_{0};
    float age_ = 0;
    std::vector<Ref<BaseCharacter>> contacts_;
    Ref<SceneObject> effect_;
};

struct ProjectileManager {
    static Ref<DataProjectile> LaunchAProjectile(std::shared_ptr<const ProjectileData> data,
                                                 ProjectileLaunch launch);
};

}  // namespace talvenor
