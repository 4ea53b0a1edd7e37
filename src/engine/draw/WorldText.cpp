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
    const float line = size * 1.3f;  // the first one is at that place, and there is room for a second one
    painter.Text(text, {spot->place.x - kWidth / 2, spot->place.y - line * 1.5f, kWidth, line * 2},
                 {.size = size,
                  .color = WithMaterial(color),
                  .verticalAlign = TextStyle::VerticalAlign::Top,
                  .bold = true,
                  .smallest = size / 2,
                  .outline = kInk});
}

}  // namespace talvenor
