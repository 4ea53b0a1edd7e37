#include "modes/matrix/MatrixPlane.h"

#include <array>
#include <utility>

#include "assets/SpriteResource.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "model/config/ConfigMatrixGameMode.h"

namespace talvenor {

void MatrixPlane::LoadPlaneByStage(const ConfigMatrixGameModeRecord& stage) {
    color_ = ParseColor(stage.color).value_or(Color());
    emblem_ = SpriteResource::GetSprite("ground_" + ToLower(stage.plane));
}

Color MatrixPlane::ColorIn(float light, float alpha) const {
    return {color_.r * light, color_.g * light, color_.b * light, alpha};
}

void MatrixPlane::Draw(Painter& painter, const Camera* camera) {
    if (!camera) return;
    // An octagon around all cells on which units stand in a fight.
    constexpr float kAside = 7.4f, kNear = -7.4f, kFar = 7.6f, kCut = 1.8f, kThick = 0.5f;
    constexpr std::array<Vector2, 8> kCorners{{{-kAside + kCut, kNear},
                                               {kAside - kCut, kNear},
                                               {kAside, kNear + kCut},
                                               {kAside, kFar - kCut},
                                               {kAside - kCut, kFar},
                                               {-kAside + kCut, kFar},
                                               {-kAside, kFar - kCut},
                                               {-kAside, kNear + kCut}}};
    const auto draw = [&](float height, Color color, float size = 1) {
        std::array<Vector2, kCorners.size()> seen;
        for (size_t i = 0; i < seen.size(); ++i) {
            const Vector3 at = camera->WorldToScreen({kCorners[i].x * size, height, kCorners[i].y * size});
            seen[i] = {at.x, at.y};
        }
        painter.Polygon(seen, color);
        painter.Outline(seen, 5, {0.06f, 0.05f, 0.1f, 1});
    };
    constexpr Color kGold{0.86f, 0.66f, 0.34f, 1};
    draw(-kThick, ColorIn(0.3f));
    draw(0, kGold);
    draw(0, ColorIn(0.6f), 0.97f);
    DrawPaving(painter, *camera);
}

/// Draws stones as large as the tiles, in two shades like a chess board. Those before and behind the tiles
/// bear the emblem of the stage.
void MatrixPlane::DrawPaving(Painter& painter, const Camera& camera) const {
    constexpr int kStones = 8;  // in each direction
    const auto isRim = [](int line) { return line == 0 || line == kStones - 1; };
    const auto corner = [&](int column, int row) {
        const Vector2 place = Vector2(column - kStones / 2, row - kStones / 2) * kTile;
        return Vector2(camera.WorldToScreen({place.x, 0, place.y + kBehindMiddle}));
    };
    for (int row = 0; row < kStones; ++row)
        for (int column = 0; column < kStones; ++column) {
            if (isRim(row) && isRim(column)) continue;  // the corners of the plane are cut off
            const bool isLight = (row + column) % 2 == 0;
            const Vector2 from = corner(column, row), to = corner(column + 1, row + 1);
            if (isLight)
                painter.Polygon(std::array{from, corner(column + 1, row), to, corner(column, row + 1)},
                                ColorIn(0.75f));
            if (!isRim(row)) continue;
            const Vector2 middle = (from + to) / 2.0f;
            const float size = (to.y - from.y) * 0.75f;
            painter.Image(emblem_, {middle.x - size / 2, middle.y - size / 2, size, size},
                          ColorIn(isLight ? 1 : 0.85f, 0.6f));
        }
}

}  // namespace talvenor
