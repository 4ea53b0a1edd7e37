#pragma once

#include <cstdint>
#include <vector>

#include "engine/describe/Enum.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Camera;
class Painter;

/// Scene objects on this layer are drawn on the screen and not in the world.
inline constexpr int kLayerUI = 5;

/// The later ones cover the earlier ones.
ENUM(SortingLayer, uint8_t, Default, UISpriteAnim, UIParticle, UIOnTop)

/// A component that paints itself while it acts, such as a canvas of widgets or a thing in the world.
///
/// First the cameras draw what stands in the world, then comes all that is on the screen. Within each, the
/// order is: sorting layer, sorting order, the more distant first. At equal distance, things on the screen
/// keep their order in the scene, and in the world the younger covers the older. In the world, the distance
/// is that of the ground below a thing.
class Drawable : public Component {
public:
    SortingLayer sortingLayer = SortingLayer::Default;
    int sortingOrder = 0;
    float depthOffset = 0;  // added to the distance in the world

    Drawable();
    ~Drawable() override;

    /// Returns true if it is drawn on the screen and not in the world. By default, this is so if its object
    /// is on kLayerUI. Then `camera` is null.
    virtual bool IsOnScreen() const;
    virtual void Draw(Painter& painter, const Camera* camera) = 0;

    /// Returns true for a canvas, which itself draws the drawables among its widgets, in their order. It
    /// leaves out those for which HasOwnOrder is true, and doesn't move the painter to the widgets' places.
    virtual bool DrawsDescendants() const { return false; }
    virtual bool HasOwnOrder() const { return sortingOrder != 0 || sortingLayer != SortingLayer::Default; }

    /// Returns all drawables, active or not.
    static const std::vector<Drawable*>& All();
};

}  // namespace talvenor
