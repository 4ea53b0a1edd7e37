#include "modes/matrix/BoardSign.h"

#include "assets/SpriteResource.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(BoardSign, Extends<Drawable>(), MEMBERS(picture, text, color, size));

void BoardSign::Draw(Painter& painter, const Camera* camera) {
    const auto spot = ScreenPoint::Of(GetTransform().Position(), camera);
    if (!spot) return;
    const float length = size * spot->scale;
    if (!picture.empty()) {
        painter.Save();
        painter.Place(Matrix::Of(spot->place, angle, Vector2(1)));
        painter.Image(SpriteResource::GetSprite(picture), {-length / 2, -length / 2, length, length}, color);
        painter.Restore();
    }
    if (!text.empty())
        painter.Text(text, {spot->place.x - 150, spot->place.y - 30, 300, 60},
                     {.size = 32, .color = color, .bold = true, .outline = {0.05f, 0.04f, 0.1f, 1}});
}

}  // namespace talvenor
