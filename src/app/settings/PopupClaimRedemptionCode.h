#pragma once

#include "items/Claim.h"
#include "ui/UIDialog.h"

namespace talvenor {

class TextInput;

/// Lets the player type a code from the publisher to get a present.
class PopupClaimRedemptionCode : public UIDialog {
public:
    Ref<TextInput> InputField;

    void OnConfirmClick();
    void Shown() override;

private:
    Claim claim_{this};
};

}  // namespace talvenor
