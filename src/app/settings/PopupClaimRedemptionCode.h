#pragma once

#include "items/Claim.h"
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
    Claim claim_{this};
};

}  // namespace talvenor
