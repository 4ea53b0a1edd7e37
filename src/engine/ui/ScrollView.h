#pragma once

#include <optional>

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"
#include "engine/scene/Component.h"
#include "engine/ui/Layout.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

class Box;

/// Elastic springs back from beyond its ends, Clamped stops there, Unrestricted goes on for ever.
ENUM(ScrollMovement, uint8_t, Unrestricted, Elastic, Clamped)

/// Scrolls a content that is larger than its own box. If the player drags along an axis on which it doesn't
/// scroll, the scroll view around it moves instead.
class ScrollView : public Component, public DragHandler, public HasSizeHint {
public:
    bool horizontal = false, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float sensitivity = 90;  // how far a step of the mouse wheel goes
    Event<void(Vector2 position)> onValueChanged;

    const Ref<Box>& Content() const { return content_; }
    void SetContent(Ref<Box> content) { content_ = content; }

    /// Returns how far it has scrolled along each axis. 0 is the left or lower end, 1 the other end. Returns
    /// 0 if all of the content fits.
    Vector2 Position() const;
    void SetPosition(Vector2 position);
    void SetPosition(int axis, float position);
    float HorizontalPosition() const { return Position().x; }
    float VerticalPosition() const { return Position().y; }
    void SetVerticalPosition(float position) { SetPosition(1, position); }

    /// Scrolls until an item is as near to the middle as possible. If the item is too long, its beginning
    /// stays visible.
    void CenterOnItem(const Box& item, float seconds = 0.15f);

    /// Returns the speed in units of the screen a second.
    Vector2 Velocity() const { return velocity_; }
    void SetVelocity(Vector2 velocity) { velocity_ = velocity; }
    /// Takes its speed away. Returns true if it has just moved on after a drag, too fast to aim at anything
    /// in it.
    bool Stop();
    /// Moves the contents of all scroll views in a tree back to where their design puts them.
    static void ResetAll(const SceneObject& tree);
    /// Shows the top of the list or page that an object is in. Does nothing if it isn't in any.
    static void ShowTop(const Ref<SceneObject>& object);
    /// Scrolls to an item at once, unless it is in sight. Does nothing if it isn't in any list.
    static void ShowItem(const SceneObject& item);

    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;

    SizeHint SizeHintAlong(int axis) const override;
    void OnCreated() override;
    void OnDisabled() override;
    void OnLateFrame() override;

private:
    friend struct detail::Described<ScrollView>;
    struct Span {
        float begin, length;
    };
    Span View(int axis) const;
    Span Shown(int axis) const;  // the content, in the view's space; never shorter than the view
    float Overshoot(int axis) const;
    bool Scrolls(int axis) const { return axis == 0 ? horizontal : vertical; }
    void MoveContent(Vector2 way);
    Ref<ScrollView> outer_;  // gets the current drag instead of this one
    void TurnWheel(Vector2 steps);

    Ref<Box> content_;
    std::optional<Vector2> designedPlace_;  // of the content; unset until the scroll view is first shown
    Vector2 velocity_{0}, last_{0};
    bool dragged_ = false;
    bool isAfterDrag_ = false;  // the content moves because of a drag, and not because it got shorter
    static constexpr double kNever = -1;
    double fastAt_ = kNever;  // when it last moved on after a drag, too fast to aim at anything in it
};

}  // namespace talvenor
