#pragma once

#include <array>
#include <span>

#include "engine/math/Vector.h"

namespace talvenor {

/// From the first of four points to the last, drawn towards the two between them.
class CubicBezierCurve {
public:
    std::array<Vector3, 4> controlVerts{Vector3(0), Vector3(0), Vector3(0), Vector3(0)};

    CubicBezierCurve() = default;
    /// Throws when there are fewer than four points.
    explicit CubicBezierCurve(std::span<const Vector3> cvs);

    /// Beyond 0 and 1 the curve goes on.
    Vector3 GetPoint(float t) const;
    /// Which way it goes there; not of length 1.
    Vector3 GetTangent(float t) const;
    /// Where it comes nearest to a point, as exactly as the threshold says. Only for curves that come near
    /// once.
    float GetClosestParam(Vector3 pos, float paramThreshold = 0.000001f) const;
};

}  // namespace talvenor
