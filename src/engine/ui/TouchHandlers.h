#pragma once

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// A finger or the mouse during a touch. Places are in units of the screen.
struct PointerEvent {
    int finger = 0;
    Vector2 pressedAt{0}, position{0};
    Vector2 moved{0};          // since the last event
    Ref<SceneObject> pressed;  // null once the finger drags something else
    Ref<SceneObject> dragged;  // what a drag goes to
};

// A component gets presses, drags and drops if it implements the class for them. If the touched object has no
// such component, the nearest parent that has one gets them. So a button works inside a list that can be
// dragged.

class PressHandler {
public:
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    /// Called when the widget was tapped.
    virtual void OnPointerClick(const PointerEvent&) {}

protected:
    ~PressHandler() = default;
};

class HoverHandler {
public:
    virtual void OnPointerEnter(const PointerEvent&) {}
    virtual void OnPointerExit(const PointerEvent&) {}

protected:
    ~HoverHandler() = default;
};

class DragHandler {
public:
    virtual void OnBeginDrag(const PointerEvent&) {}
    virtual void OnDrag(const PointerEvent&) {}
    virtual void OnEndDrag(const PointerEvent&) {}

protected:
    ~DragHandler() = default;
};

class DropHandler {
public:
    virtual void OnDrop(const PointerEvent&) {}

protected:
    ~DropHandler() = default;
};

/// Gets told when its widget is selected, and when the Return key presses it.
class SelectHandler {
public:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    virtual void OnSubmit() {}

protected:
    ~SelectHandler() = default;
};

/// Returns true if an active component of the object handles touches.
bool HandlesTouches(const SceneObject& object);

/// Protects something that appears, such as a dialog, from touches that were meant for what was there before.
/// It gets no touches in its first moment, unless a touch has opened it.
void IgnoreStrayTouches(const Ref<SceneObject>& object);
/// Ignores further taps of a player who taps several times in a row, for example on a button that now answers
/// the next message.
void IgnoreSecondTap();

/// Returns true if something has reacted to a touch in this frame.
bool IsTouchAnswered();
/// Makes IsTouchAnswered return true in this frame, for reactions that come later than the touch, as after a
/// server's answer.
void MarkTouchAnswered();

}  // namespace talvenor
