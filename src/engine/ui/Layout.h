#pragma once

#include <cstdint>

#include "engine/core/Ref.h"
#include "engine/scene/Component.h"

namespace talvenor {

class Box;

/// The room that something wants along one axis: 0 is across, 1 upright.
struct Wish {
    float least = 0, preferred = 0;
    float stretch = 0;  // its share of what is left over
};

/// A component that knows how much room its object wants: a text, a picture, a row of other things.
class HasWish {
public:
    virtual Wish WishAlong(int axis) const = 0;

protected:
    ~HasWish() = default;
};

/// Keeps rows, columns and grids in order. What changed is laid out before the next drawing, or at once where
/// code needs the result.
class Layout {
public:
    /// Lays out a box and everything below it at once.
    static void Now(Box& box);
    /// Lays it out before the next drawing.
    static void Later(Box& box);
    /// Lays out whatever waits for it.
    static void Update();

    /// Combines all wishes on an object. Those of a LayoutElement overrule the others.
    static Wish WishOf(const Box& box, int axis);

    // What boxes and widgets report:
    static void Resized(Box& box);
    static void ChildChanged(Box& child);  // it came, went or changed places
    static void WishChanged(const Component& widget);
};

}  // namespace talvenor
