#include "app/account/AccountSwitch.h"

#include "data/Me.h"
#include "engine/text/Translate.h"
#include "foundation/Guid.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/accounts/PlayFabClient.h"
#include "ui/UIManager.h"

namespace talvenor {

namespace {

using Done = std::function<void(bool)>;

bool IsLinked(const PFProfile& profile) {
    return profile.IsLinkedEmail || profile.IsLinkedFacebook || profile.IsLinkedGoogle ||
           profile.IsLinkedGameCenter || profile.IsLinkedOpenId;
}

void Fail(const Done& done) {
    UIManager::Instance().ShowMessage(Translate("UI_SWITCH_ACCOUNT_FAILED"));
    if (done) done(false);
}

void Switch(const Text& playFabId, const Text& customId, const Done& done) {
    PlayFabAuthService::Instance().SwitchToMasterAccount(playFabId, customId);
    if (done) done(true);
    ReturnToLogin();
}

/// Finds the custom id with which the device will log in from now on, and switches to the account. An account
/// without such an id gets a new one, because the id in use may be the only access to the account that the
/// player leaves.
void FindKey(const LoginResult& found, const Done& done) {
    const auto& info = found.InfoResultPayload;
    const Text known = info && info->AccountInfo ? info->AccountInfo->CustomId : Text();
    if (!known.empty()) return Switch(found.PlayFabId, known, done);
    const Text id = NewGuid();
    PlayFabClient::AskAs(found, "LinkCustomID", {{"CustomId", id}, {"ForceLink", false}},
                         [=, playFabId = found.PlayFabId](const playfab::Json&, const PlayFabError& error) {
                             error ? Fail(done) : Switch(playFabId, id, done);
                         });
}

}  // namespace

void AccountSwitch::To(const std::shared_ptr<LoginResult>& found, Done done) {
    const ClientDataPlayer* me = PlayerMe();
    const bool isOwn = PlayFabAuthService::Instance().Cluster().ContainsNode(found->PlayFabId);
    if (!me || isOwn || IsLinked(me->Profile)) return FindKey(*found, done);
    UIManager::Instance().HideLoading();  // it would lie over the question
    UIManager::Instance().ShowConfirmMessage(
        Translate("UI_LEAVE_UNLINKED_AC"), Translate("UI_WARNING"),
        [=](MessageBox::DialogResult answer) {
            if (answer == MessageBox::DialogResult::Yes) return FindKey(*found, done);
            if (done) done(false);
        },
        MessageBox::YesNo);
}

}  // namespace talvenor
