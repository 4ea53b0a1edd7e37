/*
 * Two ways to drag. UIDraggableDialog adds the pointer's movement to a dialog's position and keeps
 * the dialog selected meanwhile; UIDragable puts its own widget where the pointer is.
 */
#include "spare/UIDraggableDialog.h"

#include "engine/describe/Describe.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Box.h"
#include "engine/ui/Button.h"
#include "engine/ui/Selection.h"
#include "ui/UIDepth.h"

namespace talvenor {

DESCRIBE(UIDraggableDialog, Member<&Self::dialogHandler>().Outside(),
         Member<&Self::dialogContent>().Outside());
DESCRIBE(UIDragable);

void UIDraggableDialog::OnFirstFrame() {
    if (!dialogHandler) dialogHandler = Owner().GetInParents<UIDepth>();
}

void UIDraggableDialog::OnBeginDrag(const PointerEvent&) {
    if (dialogHandler) Selection::Set(&dialogHandler->Owner());
}
void UIDraggableDialog::OnDrag(const PointerEvent& event) {
    if (!dialogHandler || !dialogContent) return;
    Transform& dialog = dialogHandler->GetTransform();
    dialog.SetLocalPosition(dialog.LocalPosition() + Vector3(event.moved, 0));
}
// Clears the selection only if it is still this dialog, so that something selected during the drag
// stays selected.
void UIDraggableDialog::OnEndDrag(const PointerEvent&) {
    if (dialogHandler && Selection::Get() == Ref(&dialogHandler->Owner())) Selection::Set(nullptr);
}

void UIDragable::OnFirstFrame() { myButton_ = Owner().Get<Button>(); }

// The button is off until OnEndDrag, so the drag doesn't count as a press.
void UIDragable::OnBeginDrag(const PointerEvent&) {
    if (myButton_) myButton_->SetEnabled(false);
}
void UIDragable::OnDrag(const PointerEvent& event) {
    Box& box = *Owner().Get<Box>();
    // Scales the pointer's place from the screen to the parent: (960, 540) on 1920 x 1080 becomes
    // (400, 300) in a parent of 800 x 600.
    if (const Box* parent = box.ParentBox())
        box.SetAnchoredPosition(event.position / Screen::Size() * parent->Size());
}
void UIDragable::OnEndDrag(const PointerEvent&) {
    if (myButton_) myButton_->SetEnabled(true);
}

}  // namespace talvenor
