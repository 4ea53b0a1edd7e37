#pragma once

#include <array>
#include <limits>

#include "engine/math/Rect.h"
#include "engine/scene/Component.h"

namespace talvenor {

/// The rectangle that an object takes on a screen. It is attached to two anchors, given as fractions of its
/// parent's rectangle, 0 to 1. If these are apart, it grows and shrinks with its parent.
///
/// Y is up. The pivot, a fraction of its own size, is the point that the object's transform moves, rotates
/// and scales.
class Box final : public Component {
public:
    Vector2 Size() const { return UpToDate().size_; }
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    /// Returns the rectangle in the object's own space, where the pivot is (0, 0).
    Rect Area() const;

    Vector2 AnchorMin() const { return anchorMin_; }
    Vector2 AnchorMax() const { return anchorMax_; }
    Vector2 Pivot() const { return pivot_; }
    /// Returns the pivot's place, relative to the same point between the anchors.
    Vector2 AnchoredPosition() const;
    /// Return the lower left corner relative to the lower left anchor, and the upper right corner relative to
    /// the upper right anchor.
    Vector2 OffsetMin() const { return AnchoredPosition() - sizeDelta_ * pivot_; }
    Vector2 OffsetMax() const { return AnchoredPosition() + sizeDelta_ * (Vector2(1) - pivot_); }

    void SetAnchors(Vector2 min, Vector2 max);
    void SetAnchorMin(Vector2 anchor) { SetAnchors(anchor, anchorMax_); }
    void SetAnchorMax(Vector2 anchor) { SetAnchors(anchorMin_, anchor); }
    void SetPivot(Vector2 pivot);
    void SetAnchoredPosition(Vector2 position);
    void SetSizeDelta(Vector2 size);
    void SetOffsetMin(Vector2 offset);
    void SetOffsetMax(Vector2 offset);
    /// Grows or shrinks around the pivot, whatever the anchors are.
    void SetSize(Vector2 size);
    void SetWidth(float width) { SetSize({width, Height()}); }
    void SetHeight(float height) { SetSize({Width(), height}); }

    /// Attaches its edges to those of its parent, at these distances.
    void Stretch(float left = 0, float bottom = 0, float right = 0, float top = 0);
    /// Attaches a point of its own, which becomes its pivot, to the same point of its parent: (0, 1) is the
    /// upper left corner.
    void Attach(Vector2 point, Vector2 position, Vector2 size);

    /// Returns the box of the parent object, or null if there is none.
    Box* ParentBox() const;

    /// Returns the corners in this order: lower left, upper left, upper right, lower right.
    std::array<Vector3, 4> WorldCorners() const;
    /// Returns the matrix that converts from its own space to the screen.
    Matrix ToScreen() const;
    /// Converts a point of the screen to its own space.
    Vector2 FromScreen(Vector2 point) const;
    bool Covers(Vector2 screenPoint) const { return Area().Contains(FromScreen(screenPoint)); }

    /// Where the layout has put it last. If it is somewhere else now, code has moved it.
    Vector2 laidOutPosition = kNowhere;
    static constexpr Vector2 kNowhere{std::numeric_limits<float>::quiet_NaN()};

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnMovedInTree(bool keptWorldPlace) override;

private:
    friend struct detail::Described<Box>;

    const Box& UpToDate() const;
    void Follow();          // adapts to the parent's rectangle
    void UpdateChildren();  // lets the boxes below adapt

    Vector2 anchorMin_{0.5f}, anchorMax_{0.5f}, pivot_{0.5f};
    Vector2 sizeDelta_{100};
    Vector2 anchorPoint_{
        0};  // the point between the anchors, in the parent's space, when this was last placed
    Vector2 size_{0};
    Ref<Box> lastParentBox_;
    bool follows_ = false;  // gets told of changes above it; else it has to check
};

}  // namespace talvenor
