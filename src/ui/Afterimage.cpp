#include "ui/Afterimage.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"

namespace talvenor {

void Afterimage::Leave(SceneObject& gone, float seconds, float size, int sortingOrder) {
    if (seconds <= 0 || !Screen::IsWatched()) return;
    Fade([&](Painter& painter) { gone.GetOrAdd<Canvas>().Draw(painter, nullptr); }, seconds, size,
         sortingOrder);
}

/// One picture of all: each thing alone would let those behind it shine through.
void Afterimage::LeaveBattlefield(int sortingOrder) {
    constexpr float kFades = 0.2f;  // seconds
    const auto cameras = Camera::Watching();
    if (cameras.empty() || !Screen::IsWatched()) return;
    Fade(
        [&](Painter& painter) {
            const Vector2 size = painter.Size(), pixels = size * Screen::PixelsPerUnit();
            const auto draw = [&](Painter& world) {
                for (const Ref<Camera>& camera : cameras) Screen::Draw(world, *camera);
            };
            painter.Image(DrawPicture(static_cast<int>(std::lround(pixels.x)),
                                      static_cast<int>(std::lround(pixels.y)), draw, Screen::PixelsPerUnit()),
                          {0, 0, size.x, size.y});
        },
        kFades, 1, sortingOrder);
}

void Afterimage::Fade(const std::function<void(Painter&)>& paint, float seconds, float size,
                      int sortingOrder) {
    const float scale = Screen::PixelsPerUnit();
    const Vector2 pixels = glm::round(Screen::Size() * scale);
    // What shrinks shows more than the screen: what covers it all would seem cut off.
    const Vector2 beyond = glm::ceil(pixels * std::max(0.0f, 1 / size - 1) / 2.0f);
    DrawList look(static_cast<int>(pixels.x + 2 * beyond.x), static_cast<int>(pixels.y + 2 * beyond.y),
                  scale);
    Painter painter(look);
    painter.Place({beyond / scale});
    paint(painter);
    if (look.Pieces().empty()) return;

    const Ref<SceneObject> object = SceneObject::Create("Afterimage");
    object->KeepBetweenScenes();
    auto& image = object->Add<Afterimage>([&](Afterimage& made) {
        made.look_ = std::move(look);
        made.sortingOrder = sortingOrder;
    });
    const Ref<Afterimage> self = &image;
    Tween::To<float>(
        self, [] { return 0.0f; },
        [self, size](float share) {
            self->alpha_ = 1 - share;
            self->size_ = 1 + (size - 1) * share;
        },
        1, seconds)
        .Unscaled()
        .OnComplete([object] { Destroy(object); });
}

void Afterimage::Draw(Painter& painter, const Camera*) {
    painter.Fade(alpha_);
    painter.Again(look_, size_);
}

}  // namespace talvenor
