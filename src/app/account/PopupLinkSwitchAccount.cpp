#include "app/account/PopupLinkSwitchAccount.h"

#include "app/account/AccountSwitch.h"
#include "app/account/LinkAndSwitchEmailComp.h"
#include "app/account/PlatformSignIn.h"
#include "app/account/PopupLogin.h"
#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Picture.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/TextInput.h"
#include "model/net/messages/MailMessages.h"
#include "net/accounts/PFAuthManager.h"
#include "platform/SignInService.h"
#include "ui/UIManager.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

/// A row for a company. It is marked if the player can already log in with an account there.
struct SignInRow : Component {
    Ref<Button> btnChoose;
    Ref<Label> txtCompany;
    Ref<Image> imgLinked;
};

DESCRIBE(SignInRow, MEMBERS(btnChoose, txtCompany, imgLinked));
DESCRIBE(PopupLinkSwitchAccount, Extends<UIDialog>(), MEMBERS(txtTitle, linkGroup, switchGroup),
         Member<&Self::pnlLinks>().Rows<SignInRow>().In("linkGroup"),
         Member<&Self::btnFindAccount, &Self::OnFindAccountClick>().In("linkGroup").Caption("UI_FIND_MY_ACCOUNT"),
         Member<&Self::txtEmailLinked>().In("linkGroup").Caption("UI_LINK_EMAIL_COMPLETE"),
         Member<&Self::linkEmailGrroup>().In("linkGroup"),
         Member<&Self::linkEmailComp>().In("linkEmailGrroup"),
         Operation<&Self::OnLinkEmailClick>().Button().In("linkEmailGrroup").Caption("UI_LINK_EMAIL"),
         Member<&Self::pnlSwitches>().Rows<SignInRow>().In("switchGroup"),
         Member<&Self::switchByEmailComp>().In("switchGroup"),
         Operation<&Self::OnClickedForgotPassword>().Button().In("switchGroup").Caption("UI_FORGOT_PASSWORD"),
         Operation<&Self::OnSwitchAccountByEmail>().Button().In("switchGroup").Caption("UI_LOG_IN"));

namespace {

constexpr struct Company {
    GameAuthType type;
    const char *name, *sign;
    bool PFProfile::*isLinked;
} kCompanies[] = {{GameAuthType::FACEBOOK, "Facebook", "icon_friends", &PFProfile::IsLinkedFacebook},
                  {GameAuthType::GOOGLE_PLAY, "Google", "icon_globe", &PFProfile::IsLinkedGoogle},
                  {GameAuthType::OPEN_ID, "Apple", "icon_phone", &PFProfile::IsLinkedOpenId}};

}  // namespace

void PopupLinkSwitchAccount::Shown() {
    const bool isLink = param_.ShowLinkGroup;
    txtTitle->SetText(Translate(isLink ? "UI_LINK_AC" : "UI_SWITCH_AC"));
    linkGroup->SetActive(isLink);
    switchGroup->SetActive(!isLink);
    linkEmailComp->ResetValue();
    switchByEmailComp->ResetValue();
    switchByEmailComp->rePassField->Owner().SetActive(false);  // only a new password is typed twice
    ShowState();
}

void PopupLinkSwitchAccount::ShowState() {
    std::vector<Company> offered;
    for (const Company& company : kCompanies)
        if (useMockupData || PlatformSignIn::IsOffered(company.type)) offered.push_back(company);
    for (const Ref<SceneObject>& list : {pnlLinks, pnlSwitches}) {
        const bool isLink = list == pnlLinks;
        list->SetActive(!offered.empty());
        Rows(list, offered.size(), [&](int i, SignInRow& row) {
            const Company& company = offered[i];
            const bool isLinked = isLink && Me().Profile.*company.isLinked;
            row.txtCompany->SetText(company.name);
            row.txtCompany->SetIcon(Pictures::Find(company.sign));
            row.imgLinked->Owner().SetActive(isLinked);
            row.btnChoose->SetInteractable(!isLinked);
            OnTap(*row.btnChoose,
                  [this, isLink, type = company.type] { isLink ? Link(type) : Switch(type); });
        });
    }
    btnFindAccount->Owner().SetActive(useMockupData || PopupLogin::IsAnySignInOffered());
    const bool hasEmail = Me().Profile.IsLinkedEmail;
    txtEmailLinked->Owner().SetActive(hasEmail);
    linkEmailGrroup->SetActive(!hasEmail);
}

// --- Linking a login to the account in use

void PopupLinkSwitchAccount::Link(GameAuthType type) {
    UIManager::Instance().ShowLoading();
    PlatformSignIn::LinkAccount(type, Me().PlayerId, [self = Ref(this)](bool isLinked) {
        UIManager::Instance().HideLoading();
        if (isLinked && self) self->ShowState();
    });
}

void PopupLinkSwitchAccount::OnFindAccountClick() {
    CloseDialog();
    OpenDialog(UIDialogName::PopupLogin);
}

void PopupLinkSwitchAccount::OnLinkEmailClick() {
    if (!linkEmailComp->ValidateLinkEmail()) return;
    UIManager::Instance().ShowLoading();
    const Text email = linkEmailComp->Email();
    PFAuthManager::LinkEmailToAcccount(
        Me().PlayerId, email, linkEmailComp->Password(),
        [self = Ref(this), email] {
            UIManager::Instance().HideLoading();
            UIManager::Instance().ShowMessage(Translate("UI_LINK_EMAIL_COMPLETE"));
            PlatformSignIn::MarkLinked(&PFProfile::IsLinkedEmail);
            PFAuthManager::AddOrUpdateContactMail(email);
            if (self) self->ShowState();
        },
        [](const PlayFabError&) {
            UIManager::Instance().HideLoading();
            UIManager::Instance().ShowMessage(Translate("UI_PLAYER_ALREADY_LINK_EMAIL"));
        });
}

// --- Switching to another account

void PopupLinkSwitchAccount::Switch(GameAuthType company) {
    UIManager::Instance().ShowLoading();
    PlatformSignIn::SwitchAccount(company, Me().PlayerId, [](bool) { UIManager::Instance().HideLoading(); });
}

void PopupLinkSwitchAccount::OnSwitchAccountByEmail() {
    if (!switchByEmailComp->ValidateLoginEmail()) return;
    UIManager::Instance().ShowLoading();
    PFAuthManager::LoginWithEmail(
        switchByEmailComp->Email(), switchByEmailComp->Password(),
        [](const std::shared_ptr<LoginResult>& found) {
            UIManager::Instance().HideLoading();
            if (found->PlayFabId != Me().PlayerId) return AccountSwitch::To(found);
            UIManager::Instance().ShowMessage(Translate("UI_EMAIL_SWITCH_SAME_PLAYER"));
        },
        [](const PlayFabError& error) {
            UIManager::Instance().HideLoading();
            UIManager::Instance().ShowMessage(
                Translate(error.Error == PlayFabError::AccountNotFound          ? "UI_EMAIL_NOT_LINK"
                          : error.Error == PlayFabError::InvalidEmailOrPassword ? "UI_INVALID_EMAIL_OR_PASS"
                          : error.Error == PlayFabError::TooManyTries           ? "UI_TOO_MANY_PASSWORDS"
                                                                      : "UI_SWITCH_ACCOUNT_FAILED"));
        });
}

void PopupLinkSwitchAccount::OnClickedForgotPassword() {
    if (!switchByEmailComp->ValidateResetMail()) return;
    ask_.Send(SendCustomMailRequest{.email = switchByEmailComp->Email()},
              [] { UIManager::Instance().ShowMessage(Translate("UI_RESET_MAIL_SENT")); });
}

}  // namespace talvenor
