#include "app/account/PopupSelectAccount.h"

#include "app/account/AccountSwitch.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupSelectAccount, Extends<UIDialog>(), MEMBERS(lbName, lbLevel),
         Operation<&Self::OnClickedChooseAccount>().Button().Caption("UI_PLAY_THIS_ACCOUNT"));

void PopupSelectAccount::Shown() {
    if (useMockupData) param_ = {.displayName = "Talvena", .level = 64};
    lbName->SetText(EscapeMarkup(param_.displayName));
    lbLevel->SetText(Translate("UI_LEVEL_NUMBER", param_.level));
}

void PopupSelectAccount::OnClickedChooseAccount() {
    if (!param_.login) return CloseDialog();
    UIManager::Instance().ShowLoading();
    AccountSwitch::To(param_.login, [](bool) { UIManager::Instance().HideLoading(); });
}

void PopupSelectAccount::OnEscapePress() {
    if (param_.authType == GameAuthType::GOOGLE_PLAY) SignInService::Of(param_.authType)->SignOut();
    CloseDialog();
}

}  // namespace talvenor
