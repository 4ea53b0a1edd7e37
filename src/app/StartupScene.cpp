#include "engine/draw/Drawable.h"
#include "engine/draw/Painter.h"
#include "engine/scene/Scenes.h"

namespace talvenor {

/// The game's name before a night sky, until there is more to see.
class TitleSign : public Drawable {
public:
    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera*) override {
        Rect all{0, 0, painter.Size().x, painter.Size().y};
        painter.Gradient(all, Color{0.24f, 0.12f, 0.30f, 1}, Color{0.03f, 0.04f, 0.12f, 1});
        painter.Text(
            "Talvenor", all,
            {.size = 170, .color = {1, 0.84f, 0.5f, 1}, .bold = true, .outline = {0.2f, 0.05f, 0.1f, 1}});
    }
};

SCENE(scene_startup) { SceneObject::Create("Title")->Add<TitleSign>(); }

}  // namespace talvenor
