#include "engine/draw/GroundPicture.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(GroundPicture, Extends<Renderer>(), MEMBERS(picture, size, strips));

/// Draws the picture in strips, because what is farther away looks narrower.
void GroundPicture::Draw(Painter& painter, const Camera* camera) {
    const PictureRef shown = Pictures::FindLarge(picture);
    const auto edge = [&](int strip) {
        const float depth = size.y * (static_cast<float>(strip) / static_cast<float>(strips) - 0.5f);
        return ScreenPoint::Of(GetTransform().ToWorld({0, 0, depth}), camera);
    };
    for (int strip = 0; strip < strips; ++strip) {
        const auto near = edge(strip), far = edge(strip + 1);
        if (!near || !far) continue;
        const float width = size.x * (near->scale + far->scale) / 2, height = far->place.y - near->place.y;
        const Rect seen{near->place.x - width / 2, near->place.y, width, height};
        painter.Save();
        painter.Clip(seen);
        painter.Image(
            shown,
            {seen.x, seen.y - height * static_cast<float>(strip), width, height * static_cast<float>(strips)},
            WithMaterial({}));
        painter.Restore();
    }
}

}  // namespace talvenor
