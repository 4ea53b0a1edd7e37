#pragma once

#include "engine/math/Vector.h"

namespace talvenor::Math3d {

/// The point of a line that is nearest to another one. A line without direction is its one point.
inline Vector3 ProjectPointOnLine(Vector3 linePoint, Vector3 lineVec, Vector3 point) {
    Vector3 direction = Normalized(lineVec);
    return linePoint + direction * glm::dot(point - linePoint, direction);
}

}  // namespace talvenor::Math3d
