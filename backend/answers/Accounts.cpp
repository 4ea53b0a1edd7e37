#include "Answers.h"
#include "OwnServers.h"
#include "PlayerStore.h"
#include "Secrets.h"
#include "engine/io/Files.h"
#include "foundation/UtcTime.h"
#include "model/net/messages/AccountMessages.h"
#include "model/net/messages/MailMessages.h"

namespace talvenor::backend {
namespace {

/// Looks for the player's account on another server, or lets him create one there. Ignores which player the
/// request names, because the answer gives access to the account.
CheckCreateNodeAccountResponse CheckCreateNode(StoredPlayer& player,
                                               const CheckCreateNodeAccountRequest& request,
                                               GameServer& server) {
    if (!IsGameServer(request.serverId)) throw Refusal{Error::INVALID_SERVER_ID};
    for (StoredPlayer* account : server.Players().AccountsOf(player.masterId)) {
        if (account->Statistic("server") != request.serverId) continue;
        CheckCreateNodeAccountResponse there{
            .playerId = account->id, .customId = RandomHex(16), .server = request.serverId};
        there.Header.Error = Error::ALREADY_CREATED_ACCOUNT_IN_THIS_SERVER;
        server.Players().AddDevice(*account, there.customId, &player);
        return there;
    }
    constexpr int kSeconds = 60;  // enough to log in with the new id
    const Text customId = std::to_string(request.serverId) + "-" + RandomHex(16);
    player.pendingAccount = {request.serverId, customId, UtcTime::CurrentSeconds() + kSeconds};
    return {.customId = customId};
}

GetAllAccountsResponse GetAllAccounts(StoredPlayer& player, const GetAllAccountsRequest&,
                                      GameServer& server) {
    GetAllAccountsResponse answer{.accounts = kEmpty};
    for (const StoredPlayer* account : server.Players().AccountsOf(player.masterId))
        answer.accounts.push_back(account->id);
    return answer;
}

/// Does nothing, because the account service has made the link and knows of it.
void UpdateLinkProfile(StoredPlayer&, const UpdateLinkProfileMessage&) {}

/// Writes the mail into a file, because no mail leaves this machine. The answer never tells whether the
/// address is known. Since anybody can ask for a mail, the old password stays valid until the new one is
/// used, and the new one isn't replaced for some time.
SendCustomMailResponse SendPassword(StoredPlayer&, const SendCustomMailRequest& request, GameServer& server) {
    StoredPlayer* owner = server.Players().FindByLogin("email", request.email);
    constexpr int kMinutes = 15;
    const int64_t now = UtcTime::CurrentSeconds();
    if (!owner || now < owner->passwordMailBlockedUntil) return {};
    const std::string password = RandomHex(8);
    server.Players().Change(*owner, [&] { owner->mailedPassword = Fingerprint(password); });
    Files::Write(server.Players().FolderOfMails() + "/" + owner->id + ".txt",
                 "To: " + request.email + "\n\nYour new password is " + password +
                     ". If you did not ask for it, the old one stays as it is.\n");
    owner->passwordMailBlockedUntil = now + kMinutes * UtcTime::SECOND_IN_MINUTE;
    return {};
}

const Answers answers(CheckCreateNode, GetAllAccounts, UpdateLinkProfile, SendPassword);

}  // namespace
}  // namespace talvenor::backend
