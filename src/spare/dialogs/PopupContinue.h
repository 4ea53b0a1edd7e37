#pragma once

#include <functional>
#include <string>

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Label;

struct PopupContinueParam {
    /// The buttons that the dialog has, and the one that the player has tapped. CLOSE stands for neither.
    enum ButtonType { CLOSE = 0, CANCEL = 1, CONFIRM = 4, CANCEL_CONFIRM = 5 };

    std::string title, des, btnCancelText;
    int requireGems = 0;  // below 1: for free
    ButtonType btnType = CANCEL_CONFIRM;
    std::function<void(ButtonType)> callback;
};

/// Offers to go on, for gems or for free. Calls back once the player has answered.
class PopupContinue : public DialogWith<PopupContinueParam> {
public:
    using ButtonType = PopupContinueParam::ButtonType;
    using enum ButtonType;

    Ref<Label> txtTitle, txtDes, txtRequireGems;
    Ref<Button> btnCancel, btnConfirm;

    void OnCancelClick() { Leave(CANCEL); }
    void OnConfirmClick() { Leave(CONFIRM); }

    void Shown() override;
    void OnEscapePress() override { Leave(CLOSE); }

private:
    void Leave(ButtonType by);
};

}  // namespace talvenor
