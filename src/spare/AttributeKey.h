#pragma once

#include <string_view>

namespace talvenor {

/// Keys of a unit's custom attributes; skills read the values as they need them.
struct AttributeKey {
    static constexpr std::string_view Radius = "radius";
    static constexpr std::string_view LookAtTarget = "lookat_target";
    static constexpr std::string_view MaxDistanceCanFly = "max_distance_can_fly";
    static constexpr std::string_view MaxTargetBeCollided = "max_target_be_collided";
};

}  // namespace talvenor
