#pragma once

#include "engine/math/Vector.h"

namespace talvenor::Math3d {

/// Returns the point of a line that is nearest to another point. A line without direction is a single point.
inline Vector3 ProjectPointOnLine(Vector3 linePoint, Vector3 lineVec, Vector3 point) {
    Vector3 direction = Normalized(lineVec);
    return linePoint + direction * glm::dot(point - linePoint, direction);
}

}  // namespace talvenor::Math3d
