#include "net/ReturnToLogin.h"

#include "foundation/SceneName.h"
#include "foundation/SessionReset.h"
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

}  // namespace talvenor
