#pragma once

#include <vector>

#include "engine/draw/Material.h"

namespace talvenor {

ENUM(ShapeKind, uint8_t, Hexagon, Disc, Rectangle, Polygon)

/// A flat shape. In the world it lies down, its y along the object's forward direction, unless it is upright.
class Shape : public Renderer {
public:
    ShapeKind kind = ShapeKind::Hexagon;
    float radius = 1;              // hexagons have a corner at the top
    Vector2 size{1, 1};            // of a rectangle
    std::vector<Vector2> corners;  // of a polygon, which has to be convex
    Color color{};
    Color outline{0, 0, 0, 0};
    float outlineWidth = 0.05f;
    bool upright = false;

    void Draw(Painter& painter, const Camera* camera) override;

private:
    std::vector<Vector2> Corners() const;
};

/// A line through points that are given relative to the object.
class LineRenderer : public Renderer {
public:
    std::vector<Vector3> points;
    float width = 0.1f;
    bool isPointed = false;  // each part narrows to a point
    Color color{}, endColor{};
    float lowest = 0;  // in the world, lower points appear at this height

    void Draw(Painter& painter, const Camera* camera) override;
};

}  // namespace talvenor
