/*
 * Holds what dialogs share: their described settings, closing, transparency and the test for the
 * front place. Closing goes through UIManager by dialogName, and the dialog's own callback
 * follows.
 */
#include "ui/UIDialog.h"

#include "engine/describe/Describe.h"
#include "engine/time/Tween.h"
#include "engine/ui/Graphic.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(UIDepth);
DESCRIBE(UIDialog, Extends<UIDepth>(),
         MEMBERS(alwaysOnTop, isModelDialog, hideAction, beginShowPosition, beginShowScale, showTime,
                 hideTime), Operation<&Self::OnEscapePress>().Button());

void UIDialog::CloseDialog() {
    UIManager::Instance().HideDialog(dialogName);
    // The copy stays valid if the callback replaces the member or destroys the dialog.
    if (const auto callback = callbackWhenClose) callback();
}

void UIDialog::CanvasAlpha(float alpha) {
    Tween::StopAll(canvasGroup);  // it may still be opening
    canvasGroup->alpha = alpha;
}

bool UIDialog::IsTopDialog() const {
    const Ref<SceneObject> view = Owner().Parent();
    // Later children are drawn in front, so the last active one decides.
    for (int i = view ? view->ChildCount() : 0; i-- > 0;)
        if (view->Child(i)->IsActive()) return view->Child(i)->Get<UIDialog>() == this;
    return false;
}

void UIDialog::OnDestroyed() { Hidden(); }

void UIDialog::ThrowWrongParameter() const {
    throw std::invalid_argument(std::string(ToString(dialogName)) + " was opened without its parameter");
}

}  // namespace talvenor
