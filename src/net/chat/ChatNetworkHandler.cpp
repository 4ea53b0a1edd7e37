/*
 * Keeps one UDP connection to the chat server and logs the player in on it. StartConnect stores
 * the addresses and login data, Connect opens the connection, and OnPeerConnected sends the login,
 * whose answer ends the connecting state. A failed or lost connection arrives in OnConnectFail,
 * which tries the next address or starts over. Update has to be called regularly, since it drives
 * both the network client and the time-outs.
 */
#include "net/chat/ChatNetworkHandler.h"

#include "engine/text/Translate.h"
#include "model/net/Debugger.h"
#include "model/net/messages/ChatMessages.h"
#include "model/social/ChatMessage.h"

namespace talvenor {

ChatNetworkHandler::ChatNetworkHandler() : ServerConnection("Chat-Client-Router", "chat-server") {
    router_.Subscribe<ChatServerSendBroadcastResponse>(
        [this](ChatServerSendBroadcastResponse& broadcast, ClientChatPlayer&) {
            if (broadcast.msg) OnReceiveBroadcastChat(broadcast.msg);
        });
}

void ChatNetworkHandler::StartConnect(std::vector<std::string> ips, int port, std::string connectionKey,
                                      Text playerId, Text token, int serverId) {
    SetServer(std::move(ips), port, std::move(connectionKey));
    curPlayerId_ = std::move(playerId);
    curToken_ = std::move(token);
    curServerId_ = serverId;
    reconnectWhenFailCount_ = 0;
    hadSuccessfulConnection_ = false;
    Connect();
}

// Loops only while starting throws: each exception moves on to the next address, and the loop ends
// when TakeNextAddress finds none. An attempt that starts but fails afterwards is handled by
// OnConnectFail instead.
void ChatNetworkHandler::Connect() {
    for (;;) {
        try {
            isConnecting_ =
                netClient_.StartUDP(Address(), port_, connectionKey_, NetClient::RandomClientPort());
            return;
        } catch (const std::exception& error) {
            Debugger::Write("Connection fail, {0}", error.what());
            isConnecting_ = false;
            if (!TakeNextAddress()) return;
            netClient_.Stop();
        }
    }
}

void ChatNetworkHandler::Stop() {
    netClient_.Stop();
    timeOutChecker_.Clear();
}

void ChatNetworkHandler::Update() {
    netClient_.Update();
    timeOutChecker_.Update();
}

void ChatNetworkHandler::OnPeerConnected(const std::shared_ptr<NetPeer>& peer) {
    player_ = std::make_shared<ClientChatPlayer>(curPlayerId_, peer);
    hadSuccessfulConnection_ = true;
    ChatPlayerLoginRequest request{.playerId = curPlayerId_,
                                   .sessionTicket = curToken_,
                                   .serverId = curServerId_,
                                   .pullHistory = true,
                                   .language = Language::Current()};
    // isConnecting_ stays true until this login is answered or times out, so that TryAgain and a
    // return to the game don't start a second connection meanwhile.
    SendRequest(std::move(request),
                {.success =
                     [this](ChatLoginResponse& answer, ClientChatPlayer& player) {
                         Debugger::Write("Login to Chat Server successful");
                         player.Token = answer.token;
                         OnLoginSuccess(answer);
                     },
                 .error =
                     [](ChatLoginResponse&, int error) {
                         Debugger::WriteError("Fail to login to Chat Server, error = {0}",
                                              Debugger::FindConstName<NetChatErrorCode>(error));
                     },
                 .finally = [this](ChatLoginResponse&, ClientChatPlayer&) { isConnecting_ = false; },
                 .timeOut = 15,
                 .onTimeOut = [this] { isConnecting_ = false; }});
}

void ChatNetworkHandler::OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&,
                                       const DisconnectInfo& info) {
    isConnecting_ = false;
    Debugger::Write("On Chat Connection Fail");
    // Has to run before Connect below: the login's time-out callback clears isConnecting_, which
    // would wipe out the state of the new attempt.
    for (const auto& tell : timeOutChecker_.TakeCallbacks()) tell();  // no answer will come
    if (!info.AdditionalData.empty()) {  // logged in elsewhere: a new login would end that session
        player_ = nullptr;
        return;
    }
    // The count rises only when there is no next address. The first two such failures make it 1
    // and 2 and reconnect; the third makes it 3 and stops here. TryAgain and StartConnect set it
    // back to 0.
    if (!TakeNextAddress(info) && ++reconnectWhenFailCount_ > 2) return;
    netClient_.Stop();
    Connect();
}

void ChatNetworkHandler::TryAgain() {
    if (!IsLost()) return;
    reconnectWhenFailCount_ = 0;
    netClient_.Stop();
    Connect();
}

void ChatNetworkHandler::OnTimeRequestTimeOut(const RequestTimeOut&) {
    Debugger::Write("OnTimeRequestTimeOut Chat Server");
}

void ChatNetworkHandler::OnApplicationFocusOrUnPause(bool hasFocusOrUnPause) {
    if (!hasFocusOrUnPause) {
        isAutoReconnect_ = true;
        return;
    }
    // After a login elsewhere player_ is null, so a return to the game doesn't reconnect and end
    // that session.
    if (!isAutoReconnect_ || !player_ || player_->IsValidConnection() || isConnecting_) return;
    isAutoReconnect_ = false;
    netClient_.Stop();
    Connect();
}

}  // namespace talvenor
