#pragma once

#include <array>
#include <span>

#include "engine/math/Vector.h"

namespace talvenor {

/// A curve from the first of four points to the last, drawn towards the two between them.
class CubicBezierCurve {
public:
    std::array<Vector3, 4> controlVerts{Vector3(0), Vector3(0), Vector3(0), Vector3(0)};

    CubicBezierCurve() = default;
    /// Throws when there are fewer than four points.
    explicit CubicBezierCurve(std::span<const Vector3> cvs);

    /// Returns a point of the curve, which begins at 0 and ends at 1. Other values continue the curve.
    Vector3 GetPoint(float t) const;
    /// Returns the direction of the curve at `t`, not normalised.
    Vector3 GetTangent(float t) const;
    /// Returns roughly where the curve is nearest to a point, if the curve comes near it only once.
    float GetClosestParam(Vector3 pos, float paramThreshold = 0.000001f) const;
};

}  // namespace talvenor
