#pragma once

#include <cmath>
#include <vector>

#include "engine/math/Vector.h"

namespace talvenor {

/// A convex area in a plane, its corners clockwise.
class Rectange {
public:
    std::vector<Vector2> Vertices;

    explicit Rectange(std::vector<Vector2> vertices) : Vertices(std::move(vertices)) {}
    /// Makes a rectangle of a given width, along the way from one point to another.
    Rectange(Vector2 btmCenter, Vector2 topCenter, float width) {
        const Vector2 way = topCenter - btmCenter;
        const float length = std::hypot(way.x, way.y);
        const Vector2 side = length > 0 ? Vector2(-way.y, way.x) * (width * 0.5f / length) : Vector2(0);
        Vertices = {btmCenter + side, topCenter + side, topCenter - side, btmCenter - side};
    }

    /// Returns true if a point is inside. A point on an edge counts unless the test is strict.
    bool Contains(Vector2 point, bool strict = false) const {
        for (size_t i = 0; i < Vertices.size(); ++i)
            if (!IsRightSide(Vertices[i], Vertices[(i + 1) % Vertices.size()], point, strict)) return false;
        return true;
    }
    static bool IsRightSide(Vector2 peek, Vector2 tail, Vector2 point, bool strict) {
        const Vector2 edge = tail - peek, to = point - peek;
        const float turn = edge.x * to.y - edge.y * to.x;  // positive: counter-clockwise
        return strict ? turn < 0 : turn <= 0;
    }
};

}  // namespace talvenor
