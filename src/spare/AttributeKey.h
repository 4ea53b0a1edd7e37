#pragma once

#include <string_view>

namespace talvenor {

/// Keys of a projectile's custom attributes: see ProjectileData.
struct AttributeKey {
    static constexpr std::string_view Radius = "radius";
    static constexpr std::string_view LookAtTarget = "lookat_target";
    static constexpr std::string_view MaxDistanceCanFly = "max_distance_can_fly";
    static constexpr std::string_view MaxTargetBeCollided = "max_target_be_collided";
};

}  // namespace talvenor
