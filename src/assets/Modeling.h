#pragma once

#include <string_view>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// Models of heroes, bosses and summoned units.
struct Modeling {
    /// An object for a unit, with its model below it. The tag names its side.
    static Ref<SceneObject> LoadPrefab(std::string_view path, Quaternion rotation, std::string_view tag);
};

}  // namespace talvenor
