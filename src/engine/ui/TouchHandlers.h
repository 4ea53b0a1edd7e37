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
    /// Pressed and released here. A list that is dragged meanwhile takes the click away.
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
    /// Pressed: a drag may follow.
    virtual void OnPotentialDrag(const PointerEvent&) {}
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

/// Follows which widget is selected, and feels the Return key while it is the one.
class SelectHandler {
public:
    virtual void OnSelected() {}
    virtual void OnDeselected() {}
    virtual void OnSubmit() {}

protected:
    ~SelectHandler() = default;
};

/// Whether a component of the object feels touches now.
bool HandlesTouches(const SceneObject& object);

/// For whatever comes to lie below the finger, such as a dialog. Unless a touch has asked for it, it feels
/// none in its first moment: that was meant for what lay there before.
void KeepOffStrayTouches(const Ref<SceneObject>& object);

/// Whether what opens in this frame is what a touch has asked for.
bool IsTouchAnswered();
/// Makes it so: for whoever answers later, such as a server.
void AnswerTouch();

}  // namespace talvenor
