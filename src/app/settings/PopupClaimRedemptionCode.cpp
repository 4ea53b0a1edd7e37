#include "app/settings/PopupClaimRedemptionCode.h"

#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/ui/TextInput.h"
#include "model/net/messages/MailMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupClaimRedemptionCode, Extends<UIDialog>(), Member<&Self::InputField>().Caption("UI_REDEMPTION_CODE"),
         Operation<&Self::OnConfirmClick>().Button().Caption("UI_GET_PRESENT"));

void PopupClaimRedemptionCode::Shown() { InputField->SetText(""); }

void PopupClaimRedemptionCode::OnConfirmClick() {
    const std::string_view code = Trim(InputField->GetText());
    if (code.empty()) return ShowFloatingText("Enter Redemption Code");
    claim_.Send(
        ClaimRedemptionCodeRequest(code), [this] { CloseDialog(); },
        [this](int error) {
            if (error) CloseDialog();  // without an answer, the player can try again
        });
}

}  // namespace talvenor
