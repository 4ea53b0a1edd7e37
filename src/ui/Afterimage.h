#pragma once

#include <functional>

#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"

namespace talvenor {

/// How something on the screen looked when it went, for the moment in which it fades. The thing itself is
/// gone at once: it takes no touches, and may already come again.
class Afterimage final : public Drawable {
public:
    // Layers of the screen.
    static constexpr int kBelowMenu = -1, kBelowDialogs = 9, kOverDialogs = 12;

    /// `size`: what it grows or shrinks to meanwhile. Nothing happens when nobody is watching.
    static void Leave(SceneObject& gone, float seconds, float size, int sortingOrder);
    /// The same for the world behind all widgets, just before something else stands there.
    static void LeaveBattlefield(int sortingOrder);

    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    static void Fade(const std::function<void(Painter&)>& paint, float seconds, float size, int sortingOrder,
                     bool isDense = false);
    void BecomeOnePicture();

    DrawList look_{0, 0, 1};
    float size_ = 1, alpha_ = 1;
    bool isDense_ = false;  // things that cover each other
};

}  // namespace talvenor
