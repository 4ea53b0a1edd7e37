#pragma once

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class SceneObject;

/// A finger, or the mouse, at work on a widget. Places are units of the screen.
struct PointerEvent {
    int finger = 0;
    Vector2 pressedAt{0}, position{0};
    Vector2 moved{0};          // since the last event
    Ref<SceneObject> pressed;  // what the press went to
    Ref<SceneObject> dragged;  // what the drag goes to
};

// A component feels touches when it implements one of these. Of the objects below the finger the front most
// one that takes touches is asked first, then those above it in the tree: so a button works inside a list
// that can be dragged.

class PressHandler {
public:
    virtual void OnPointerDown(const PointerEvent&) {}
    virtual void OnPointerUp(const PointerEvent&) {}
    /// Pressed and released here, unless a list was dragged meanwhile.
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

/// Is told when its widget is selected, and of the Return key while it is.
class SelectHandler {
public:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    virtual void OnSubmit() {}

protected:
    ~SelectHandler() = default;
};

/// True if a component of the object feels touches now.
bool HandlesTouches(const SceneObject& object);

/// Protects something that appears, such as a dialog. Unless a touch has asked for it, it gets no touches in
/// its first moment, because these were meant for what was there before.
void KeepOffStrayTouches(const Ref<SceneObject>& object);
/// Ignores the second half of a double tap, for example on a button that now answers the next message.
void KeepOffSecondTap();

/// True if what opens in this frame answers a touch.
bool IsTouchAnswered();
/// Makes IsTouchAnswered true in this frame, for answers that come later, as from a server.
void AnswerTouch();

}  // namespace talvenor
