#include "app/account/PopupSelectAccount.h"

#include "app/ChooseAccountInfo.h"
#include "app/account/AccountSwitch.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(PopupSelectAccount, Extends<UIDialog>(), MEMBERS(lbName, lbLevel),
         Operation<&Self::OnClickedChooseAccount>().Button().Caption("UI_PLAY_THIS_ACCOUNT"));

static const ChooseAccountInfo* Found(const UIDialog& dialog) {
    return std::any_cast<ChooseAccountInfo>(&dialog.Parameter);
}

void PopupSelectAccount::Shown() {
    if (useMockupData) Parameter = ChooseAccountInfo{.displayName = "Talvena", .level = 64};
    const ChooseAccountInfo* account = Found(*this);
    if (!account) return LogError("Accounts Invalid");
    lbName->SetText(EscapeMarkup(account->displayName));
    lbLevel->SetText(Translate("UI_LEVEL") + " " + std::to_string(account->level));
}

void PopupSelectAccount::OnClickedChooseAccount() {
    const ChooseAccountInfo* account = Found(*this);
    if (!account || !account->login) return CloseDialog();
    UIManager::Instance().ShowLoading();
    AccountSwitch::To(account->login, [](bool) { UIManager::Instance().HideLoading(); });
}

void PopupSelectAccount::OnEscapePress() {
    if (const ChooseAccountInfo* account = Found(*this);
        account && account->authType == GameAuthType::GOOGLE_PLAY)
        SignInService::Of(account->authType)->SignOut();
    CloseDialog();
}

}  // namespace talvenor
