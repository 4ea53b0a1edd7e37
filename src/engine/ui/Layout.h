#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// The room that a widget wants along one axis: 0 is horizontal, 1 is vertical.
struct SizeHint {
    float least = 0, preferred = 0;
    float stretch = 0;  // its share of the room that is left over
};

/// A component that knows how much room its object wants: a text, a picture, a row of other widgets.
class HasSizeHint {
public:
    virtual SizeHint SizeHintAlong(int axis) const = 0;

protected:
    ~HasSizeHint() = default;
};

/// Arranges rows, columns and grids. Changes take effect before the next drawing, or at once if code calls
/// Now.
class Layout {
public:
    /// Lays out a box and everything below it at once.
    static void Now(Box& box);
    /// Lays out a box and everything below it before the next drawing, if it is visible then.
    static void ArrangeLater(Box& box);
    /// Does now what ArrangeLater has put off.
    static void Update();

    /// Combines all size hints on an object. Those of a LayoutElement overrule the others.
    static SizeHint SizeHintOf(const Box& box, int axis);

    // Boxes and widgets call these functions when something has changed:
    static void Resized(Box& box);
    static void ChildChanged(Box& child);  // it was shown, hidden or moved in the tree
    static void SizeHintChanged(const Component& widget);
};

}  // namespace talvenor
