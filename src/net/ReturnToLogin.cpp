#include "net/ReturnToLogin.h"

#include "engine/text/Translate.h"
#include "foundation/SceneName.h"
#include "foundation/SessionReset.h"
#include "net/NetSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/ServerAPINetwork.h"
#include "net/chat/ServerChatNetwork.h"
#include "ui/UIManager.h"

namespace talvenor {

void ReturnToLogin() {
    if (ServerAPINetwork::HasInstance()) ServerAPINetwork::Instance().StopService();
    if (ServerChatNetwork::HasInstance()) ServerChatNetwork::Instance().StopService();
    UIManager::Instance().HideLoading();
    UIManager::Instance().HideAllActiveMessageBox();
    PlayFabClient::ForgetCredentials();
    OnSessionReset()();
    Scenes::Load(SceneName::Login);
}

// --- Errors after which only a new login helps

static void Leave(MessageBox::DialogResult) { ReturnToLogin(); }

static const bool follows = [] {
    Messages::Of(MessageType::OnNetworkNotAvailable).Add([] {
        UIManager::Instance().ShowMessage(Translate("UI_NETWORK_NOT_AVAILABLE"), Translate("UI_WARNING"),
                                          Leave);
    });
    Messages::Of(MessageType::OnNetworkNotReached).Add([] {
        UIManager::Instance().ShowMessage(Translate("UI_NETWORK_ERROR"), Leave);
    });
    Messages::Of(MessageType::OnPeerDisconnected).Add([](const Text& why) {
        UIManager::Instance().ShowMessage(why, Translate("UI_WARNING"), Leave);
        UIManager::Instance().HideLoading();
    });
    return true;
}();

}  // namespace talvenor
