#include "app/SwitchServerComp.h"

#include "app/PlayFabAuthService.h"
#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "net/Debugger.h"
#include "net/api/ServerAPINetwork.h"
#include "net/chat/ServerChatNetwork.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/AccountMessages.h"
#include "social/chat/ClientWhisperManager.h"

namespace talvenor {

DESCRIBE(SwitchServerComp, Operation<&Self::SwitchAccount>().Button());

void SwitchServerComp::SwitchAccount() {
    Debugger::Write("Try to switch to Server {0}...", server_);
    auto& accounts = PlayFabAuthService::Instance();
    ServerAPINetwork::Instance().SendRequest(
        CheckCreateNodeAccountRequest{.serverId = server_, .masterId = accounts.GetMasterId()},
        {.success =
             [&accounts, server = server_](CheckCreateNodeAccountResponse&, ClientDataPlayer&) {
                 accounts.SwitchToTempNodeAccount(server);
                 ReloadGame();
             },
         .error =
             [&accounts](CheckCreateNodeAccountResponse& there, int error) {
                 if (error != NetAPIErrorCode::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER)
                     return Debugger::WriteError("No switch to another server: {0}",
                                                 Debugger::FindConstName<NetAPIErrorCode>(error));
                 accounts.SwitchToNodeAccount(there.playerId, there.customId, there.server);
                 ReloadGame();
             }});
}

void SwitchServerComp::ReloadGame() {
    ServerAPINetwork::Instance().StopService();
    if (ServerChatNetwork::HasInstance()) ServerChatNetwork::Instance().StopService();
    Scenes::Load("scene_login");
    // The other account has its own.
    ClientWhisperManager::Instance().ClearCacheMessages();
    PFDataManager::Instance().ClearAll();
}

}  // namespace talvenor
