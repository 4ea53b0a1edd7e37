#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/ui/TouchHandlers.h"

namespace talvenor {

class Box;
class Button;
class UIDepth;

/// The handle by which the player moves a whole dialog.
class UIDraggableDialog : public Component, public DragHandler {
public:
    Ref<UIDepth> dialogHandler;  // what moves: the nearest UIDepth above, unless the designer names another
    Ref<Box> dialogContent;      // without it nothing moves

    void OnFirstFrame() override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override;
};

/// Lets the player drag a widget. Its button can't be pressed meanwhile.
class UIDragable : public Component, public DragHandler {
public:
    void OnFirstFrame() override;
    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent&) override;

private:
    Ref<Button> myButton_;
};

}  // namespace talvenor
