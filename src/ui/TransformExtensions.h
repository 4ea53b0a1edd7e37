#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor::TransformExtensions {

/// The uppermost of that name, the one that is asked among them. Hidden objects count as well.
Ref<SceneObject> FindDeepChild(const SceneObject& parent, std::string_view name);

}  // namespace talvenor::TransformExtensions
