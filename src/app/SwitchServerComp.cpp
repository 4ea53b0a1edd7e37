#include "app/SwitchServerComp.h"

#include "engine/describe/Describe.h"
#include "model/net/Debugger.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/AccountMessages.h"
#include "net/ReturnToLogin.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

DESCRIBE(SwitchServerComp, Operation<&Self::SwitchAccount>().Button());

void SwitchServerComp::SwitchAccount() {
    Debugger::Write("Try to switch to Server {0}...", server_);
    auto& accounts = PlayFabAuthService::Instance();
    ServerAPINetwork::Instance().SendRequest(
        CheckCreateNodeAccountRequest{.serverId = server_, .masterId = accounts.GetMasterId()},
        {.success =
             [&accounts, server = server_](CheckCreateNodeAccountResponse& answer, ClientDataPlayer&) {
                 accounts.SwitchToTempNodeAccount(server, answer.customId);
                 ReturnToLogin();
             },
         .error =
             [&accounts](CheckCreateNodeAccountResponse& there, int error) {
                 if (error != NetAPIErrorCode::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER)
                     return Debugger::WriteError("Can't switch to another server: {0}",
                                                 Debugger::FindConstName<NetAPIErrorCode>(error));
                 accounts.SwitchToNodeAccount(there.playerId, there.customId, there.server);
                 ReturnToLogin();
             }});
}

}  // namespace talvenor
