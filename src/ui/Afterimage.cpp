#include "ui/Afterimage.h"

#include "engine/draw/Painter.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Tween.h"
#include "engine/ui/Canvas.h"

namespace talvenor {

void Afterimage::Leave(SceneObject& gone, float seconds, float size, int sortingOrder) {
    if (seconds <= 0 || !Screen::IsWatched() || !gone.IsShown()) return;
    const Vector2 pixels = Screen::Size() * Screen::PixelsPerUnit();
    DrawList look(static_cast<int>(std::lround(pixels.x)), static_cast<int>(std::lround(pixels.y)),
                  Screen::PixelsPerUnit());
    Painter painter(look);
    gone.GetOrAdd<Canvas>().Draw(painter, nullptr);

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
