#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class UIDialog;
class UIMessageBox;

/// Makes the back key act on the message box, dialog or button of its object, or on one that the designer
/// names. Only one of these components gets the key: a message box if there is one, or else usually the
/// one that was enabled last.
class ActionBackUI : public Component {
public:
    Ref<UIMessageBox> messageBox;
    Ref<UIDialog> dialog;
    Ref<Button> btn;
    bool isOfScene = false;  // part of the scene: every dialog lies over it, even one that opened earlier

    /// Handles the release of the back key.
    static void EventBack();
    static bool HaveAnyUIOpen();

    void OnEscape();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace talvenor
