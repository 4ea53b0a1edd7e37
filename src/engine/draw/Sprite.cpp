#include "engine/draw/Sprite.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Camera.h"
#include "engine/draw/FlatFigure.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Picture.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

DESCRIBE(Sprite, Extends<Renderer>(), MEMBERS(picture, size, pivot, color));

void Sprite::Draw(Painter& painter, const Camera* camera) {
    const std::string& shown = material && !material->texture.empty() ? material->texture : picture;
    if (shown.empty()) return;
    const Transform& place = GetTransform();
    const auto spot = FlatFigure::ScreenPointAbove(place.Position(), camera);
    if (!spot) return;
    Vector3 scale = place.Scale();
    painter.Place(
        Matrix::Of(spot->place, camera ? 0 : place.EulerAngles().z, Vector2{scale.x, scale.y} * spot->scale));
    painter.Image(Pictures::Find(shown), {-size.x * pivot.x, -size.y * pivot.y, size.x, size.y},
                  WithMaterial(color));
}

}  // namespace talvenor
