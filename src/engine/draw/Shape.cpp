#include "engine/draw/Shape.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(Shape, Extends<Renderer>(),
         MEMBERS(kind, radius, size, corners, color, outline, outlineWidth, upright));
DESCRIBE(LineRenderer, Extends<Renderer>(), MEMBERS(points, width, isPointed, color, endColor, lowest));

std::vector<Vector2> Shape::Corners() const {
    if (kind == ShapeKind::Polygon) return corners;
    if (kind == ShapeKind::Rectangle) {
        Vector2 half = size / 2.f;
        return {{-half.x, -half.y}, {half.x, -half.y}, {half.x, half.y}, {-half.x, half.y}};
    }
    int count = kind == ShapeKind::Hexagon ? 6 : 28;
    std::vector<Vector2> around(count);
    for (int i = 0; i < count; ++i) {
        float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / static_cast<float>(count);
        around[i] = Vector2{std::sin(angle), std::cos(angle)} * radius;
    }
    return around;
}

void Shape::Draw(Painter& painter, const Camera* camera) {
    std::vector<Vector2> seen = Corners();
    const Transform& place = GetTransform();
    float scale = 1;
    for (Vector2& corner : seen) {
        Vector3 local = camera && !upright ? Vector3{corner.x, 0, corner.y} : Vector3{corner, 0};
        auto spot = ScreenPoint::Of(place.ToWorld(local), camera);
        if (!spot) return;
        corner = spot->place;
        scale = spot->scale;
    }
    painter.Polygon(seen, WithMaterial(color));
    if (const Color line = WithMaterial(outline); line.a > 0)
        painter.Outline(seen, std::max(1.f, outlineWidth * scale * place.Scale().x), line);
}

void LineRenderer::Draw(Painter& painter, const Camera* camera) {
    std::optional<ScreenPoint> last;
    for (size_t i = 0; i < points.size(); ++i) {
        const auto spot = FlatFigure::ScreenPointAbove(GetTransform().ToWorld(points[i]), camera, lowest);
        if (spot && last) {
            float share = static_cast<float>(i) / static_cast<float>(points.size() - 1);
            auto mix = [&](float from, float to) { return from + (to - from) * share; };
            Color mixed{mix(color.r, endColor.r), mix(color.g, endColor.g), mix(color.b, endColor.b),
                        mix(color.a, endColor.a)};
            const float breadth = std::max(1.f, width * spot->scale);
            if (isPointed) {
                const Vector2 way = spot->place - last->place;
                const Vector2 side =
                    Vector2{-way.y, way.x} * (breadth / 2 / std::max(1.f, std::hypot(way.x, way.y)));
                painter.Polygon(std::array{last->place + side, last->place - side, spot->place},
                                WithMaterial(mixed));
            } else {
                painter.Line(last->place, spot->place, breadth, WithMaterial(mixed));
            }
        }
        last = spot;
    }
}

}  // namespace talvenor
