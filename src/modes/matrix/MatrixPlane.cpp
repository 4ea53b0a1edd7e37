#include "modes/matrix/MatrixPlane.h"

#include <array>
#include <utility>

#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"
#include "model/config/ConfigMatrixGameMode.h"

namespace talvenor {

Color MatrixPlane::ColorOf(const ConfigMatrixGameModeRecord& stage) {
    constexpr std::pair<std::string_view, Color> kPlanes[] = {
        {"SunkenGarden", {0.16f, 0.38f, 0.36f, 1}},  {"ClockworkHalls", {0.40f, 0.32f, 0.20f, 1}},
        {"HowlingKeep", {0.27f, 0.28f, 0.40f, 1}},   {"MoonlitOrchard", {0.20f, 0.32f, 0.26f, 1}},
        {"SilentFoundry", {0.36f, 0.24f, 0.20f, 1}}, {"RavenRock", {0.24f, 0.24f, 0.30f, 1}},
        {"LanternGarden", {0.38f, 0.22f, 0.38f, 1}}, {"ToymakersHalls", {0.44f, 0.24f, 0.22f, 1}}};
    for (const auto& [name, color] : kPlanes)
        if (name == stage.plane) return color;
    return kPlanes[0].second;
}

void MatrixPlane::LoadPlaneByStage(const ConfigMatrixGameModeRecord& stage) {
    sortingOrder = -1;  // below the tiles, and above the ground
    top_ = ColorOf(stage);
    constexpr float kShade = 0.6f;
    side_ = {top_.r * kShade, top_.g * kShade, top_.b * kShade, 1};
}

void MatrixPlane::Draw(Painter& painter, const Camera* camera) {
    if (!camera) return;
    // An octagon around all cells on which units stand in a fight.
    constexpr float kAside = 7.4f, kNear = -7.2f, kFar = 7.6f, kCut = 2.2f, kThick = 0.5f;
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
    draw(-kThick, side_);
    draw(0, kGold);
    draw(0, top_, 0.97f);
}

}  // namespace talvenor
