#include "app/settings/PopupClaimRedemptionCode.h"

#include "data/ClientDataPlayer.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/TextInput.h"
#include "items/PopupReward.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/MailMessages.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupClaimRedemptionCode, Extends<UIDialog>(), Member<&Self::InputField>().Caption("UI_REDEMPTION_CODE"),
         Operation<&Self::OnConfirmClick>().Button().Caption("UI_GET_PRESENT"));

void PopupClaimRedemptionCode::Shown() { InputField->SetText(""); }

void PopupClaimRedemptionCode::OnConfirmClick() {
    const std::string_view code = Trim(InputField->GetText());
    if (code.empty()) return UIManager::Instance().AddFloatingText(Translate("Enter Redemption Code"));
    RequestClaimRedemptionCode(code);
}

void PopupClaimRedemptionCode::RequestClaimRedemptionCode(std::string_view code) {
    ServerAPINetwork::Instance().SendRequest(
        ClaimRedemptionCodeRequest(code),
        {.success =
             [self = Ref(this)](ClaimRedemptionCodeResponse& answer, ClientDataPlayer&) {
                 if (self) self->CloseDialog();
                 UIManager::Instance().ShowDialog(UIDialogName::PopupReward,
                                                  PopupReward::Param{.rewards = answer.reward});
             },
         .error =
             [self = Ref(this)](ClaimRedemptionCodeResponse&, int error) {
                 LogWarning("Receive error RequestClaimRedemptionCode, error={}", error);
                 if (self) self->CloseDialog();
             }});
}

}  // namespace talvenor
