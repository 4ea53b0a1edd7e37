#pragma once

#include <functional>

#include "engine/draw/DrawList.h"
#include "engine/draw/Drawable.h"

namespace talvenor {

/// A picture of something that has just left the screen or changed, which fades out in its place. Meanwhile
/// the thing itself can already be shown again.
class Afterimage final : public Drawable {
public:
    // Layers of the screen.
    static constexpr int kBelowMenu = -1, kBelowDialogs = 9, kOverDialogs = 12;

    /// Leaves a picture of `gone`, which grows or shrinks to the scale `size` while it fades. Does nothing if
    /// nobody is watching the screen.
    static void Leave(SceneObject& gone, float seconds, float size, int sortingOrder);
    /// Leaves a fading picture of the battlefield. Call it just before the battlefield changes.
    static void FadeOutBattlefield(int sortingOrder);

    bool IsOnScreen() const override { return true; }
    void Draw(Painter& painter, const Camera* camera) override;

private:
    static void Fade(const std::function<void(Painter&)>& paint, float seconds, float size, int sortingOrder,
                     bool hasOverlappingParts = false);
    void Flatten();

    DrawList look_{0, 0, 1};
    float size_ = 1, alpha_ = 1;
    bool hasOverlappingParts_ = false;
};

}  // namespace talvenor
