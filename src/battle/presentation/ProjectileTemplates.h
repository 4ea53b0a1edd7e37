#pragma once

#include <string_view>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// Makes a plain template for a projectile. The name, such as "ArrowProjectile", decides how it looks, and
/// how it flies when a normal attack shoots it. Skills let it fly in their own way.
Ref<SceneObject> MakeProjectileTemplate(std::string_view name, Color color);

}  // namespace talvenor
