#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class TextInput;

/// Takes codes of the publisher, each of which brings a present.
class PopupClaimRedemptionCode : public UIDialog {
public:
    Ref<TextInput> InputField;

    void OnConfirmClick();
    void Shown() override;

private:
    Claim claim_{this};
};

}  // namespace talvenor
