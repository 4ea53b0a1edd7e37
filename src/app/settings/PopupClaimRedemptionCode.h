#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class TextInput;

/// Codes that the publisher gives away bring presents.
class PopupClaimRedemptionCode : public UIDialog {
public:
    Ref<TextInput> InputField;

    void OnConfirmClick();
    void Shown() override;

private:
    void RequestClaimRedemptionCode(std::string_view code);
};

}  // namespace talvenor
