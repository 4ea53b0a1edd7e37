#include "ui/Afterimage.h"

#include <utility>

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

void Afterimage::FadeOutBattlefield(int sortingOrder) {
    constexpr float kFadeSeconds = 0.2f;
    const auto cameras = Camera::ActiveWorldCameras();
    if (cameras.empty() || !Screen::IsWatched()) return;
    Fade(
        [&](Painter& painter) {
            for (const Ref<Camera>& camera : cameras) Screen::Draw(painter, *camera);
        },
        kFadeSeconds, 1, sortingOrder, true);
}

void Afterimage::Fade(const std::function<void(Painter&)>& paint, float seconds, float size, int sortingOrder,
                      bool hasOverlappingParts) {
    const float scale = Screen::PixelsPerUnit();
    const Vector2 pixels = glm::round(Screen::Size() * scale);
    // A shrinking picture needs a margin around the screen, or else its edges would come into view.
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
        made.hasOverlappingParts_ = hasOverlappingParts;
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

/// Merges everything into one picture. If each thing faded by itself, those behind it would shine through.
void Afterimage::Flatten() {
    const PictureRef all = DrawPicture(
        look_.Width(), look_.Height(), [&](Painter& painter) { painter.Redraw(look_, 1); }, look_.Scale());
    look_.Clear();
    Painter painter(look_);
    const Vector2 size = painter.Size();
    painter.Image(all, {0, 0, size.x, size.y});
}

void Afterimage::Draw(Painter& painter, const Camera*) {
    // Merges in the second frame, because the first one already has to draw what replaces this picture.
    // Fading starts after that.
    const bool isNew = alpha_ < 1 && std::exchange(hasOverlappingParts_, false);
    if (isNew) Flatten();
    painter.Fade(isNew ? 1 : alpha_);
    painter.Redraw(look_, size_);
}

}  // namespace talvenor
