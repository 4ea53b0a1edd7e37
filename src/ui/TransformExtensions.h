#pragma once

#include <string_view>

#include "engine/scene/SceneObject.h"

namespace talvenor::TransformExtensions {

/// Returns the uppermost object of that name, which may be `parent` itself. Hidden objects count as well.
Ref<SceneObject> FindDeepChild(const SceneObject& parent, std::string_view name);

}  // namespace talvenor::TransformExtensions
