#pragma once

#include <cstdint>
#include <vector>

#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Camera;
class Painter;

/// The layer of scene objects that are on the screen and not in the world.
inline constexpr int kLayerUI = 5;

/// The later ones cover the earlier ones.
ENUM(SortingLayer, uint8_t, Default, UISpriteAnim, UIParticle, UIOnTop)

/// A component that paints itself while it acts: a canvas of widgets, or a thing that stands in the world.
///
/// First the cameras draw what stands in the world, then comes all that is on the screen. Within each, the
/// order is: sorting layer, sorting order, the more distant first, the place in the scene. In the world it is
/// the ground below a thing that is distant or near, and of two things in one place the younger covers the
/// other.
class Drawable : public Component {
public:
    SortingLayer sortingLayer = SortingLayer::Default;
    int sortingOrder = 0;
    float stepsBack = 0;  // in the world: a figure lies behind all that is on it

    Drawable();
    ~Drawable() override;

    /// On the screen x and y of the transform are units of the screen; canvases always are, other things when
    /// their object is on kLayerUI. `camera` is null then.
    virtual bool IsOnScreen() const;
    virtual void Draw(Painter& painter, const Camera* camera) = 0;

    /// A canvas draws the drawables among its widgets itself, in their place between them, with the painter
    /// placed as it got it. Only those with an order of their own are left out.
    virtual bool DrawsWhatIsBelow() const { return false; }
    virtual bool HasOwnOrder() const { return sortingOrder != 0 || sortingLayer != SortingLayer::Default; }

    /// All there are, acting or not.
    static const std::vector<Drawable*>& All();
};

}  // namespace talvenor
