#pragma once

#include <string_view>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// Makes a plain template for a projectile: how it flies when a normal attack shoots it, and how it looks
/// then and when a skill throws it. Its name says what it is, such as "ArrowProjectile".
Ref<SceneObject> MakeProjectileTemplate(std::string_view name, Color color);

}  // namespace talvenor
