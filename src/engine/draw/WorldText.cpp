#include "engine/draw/WorldText.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Transform.h"

namespace talvenor {

DESCRIBE(WorldText, Extends<Renderer>(), MEMBERS(text, size, color));

void WorldText::Draw(Painter& painter, const Camera* camera) {
    const auto spot = ScreenPoint::Of(GetTransform().Position(), camera);
    if (!spot || text.empty()) return;
    constexpr float kWidth = 220;
    const float height = size * 2.6f;  // room for two lines
    painter.Text(
        text, {spot->place.x - kWidth / 2, spot->place.y - height / 2, kWidth, height},
        {.size = size, .color = WithMaterial(color), .bold = true, .smallest = size / 2, .outline = kInk});
}

}  // namespace talvenor
