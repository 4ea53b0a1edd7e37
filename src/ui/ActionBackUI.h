#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class UIDialog;
class UIMessageBox;

/// Makes the back key act on a message box, a dialog or a button: the one of its own object, unless the
/// designer names another. Only the one in front is asked: a message, or else what has come into action last.
class ActionBackUI : public Component {
public:
    Ref<UIMessageBox> messageBox;
    Ref<UIDialog> dialog;
    Ref<Button> btn;
    bool isOfScene = false;  // all dialogs lie over it, also those that were there before the scene

    /// The back key has been released.
    static void EventBack();
    static bool HaveAnyUIOpen();

    void OnEscape();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace talvenor
