#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "net/transport/ServerConnection.h"

namespace talvenor {

struct ChatLoginResponse;
struct ChatMessage;

/// The player's session with the chat server.
class ClientChatPlayer : public NetPlayer {
public:
    explicit ClientChatPlayer(Text playerId, std::shared_ptr<NetPeer> peer = nullptr, Text token = nullptr)
        : NetPlayer(std::move(playerId), std::move(peer), std::move(token)), IsOnline(Peer() != nullptr) {}

    bool IsOnline;
};

/// What happens after a request to the chat server. A time-out of 0 waits for ever.
template <class Answer>
struct ChatRequestOptions {
    std::function<void(Answer&, ClientChatPlayer&)> success = {};
    std::function<void(Answer&, int error)> error = {};
    std::function<void(Answer&, ClientChatPlayer&)> finally = {};
    float timeOut = 10;                    // seconds
    std::function<void()> onTimeOut = {};  // also when the connection is lost before
};

/// The connection to the chat server. It logs in after every connect, and tries the server's addresses one
/// after another. When it is lost, it reconnects by itself a few times, unless the player has logged in
/// elsewhere. After that, call TryAgain.
class ChatNetworkHandler : public ServerConnection<ClientChatPlayer> {
public:
    ChatNetworkHandler();

    Event<void(ChatLoginResponse&)> OnLoginSuccess;
    Event<void(const std::shared_ptr<ChatMessage>&)> OnReceiveBroadcastChat;

    void StartConnect(std::vector<std::string> ips, int port, std::string connectionKey, Text playerId,
                      Text token, int serverId);
    void Stop();
    void Update();
    /// Returns whether the player is neither logged in to the chat nor logging in.
    bool IsLost() const { return !isConnecting_ && !(player_ && player_->IsValidConnection()); }
    /// Reconnects if the connection is lost, however many attempts have failed.
    void TryAgain();

    template <class Question>
    bool SendRequest(Question question, ChatRequestOptions<typename Question::Answer> options) {
        return Ask(question, options);
    }

    void OnApplicationFocusOrUnPause(bool hasFocusOrUnPause);

private:
    void OnConnectFail(NetClient& client, const std::shared_ptr<NetPeer>& peer,
                       const DisconnectInfo& info) override;
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnTimeRequestTimeOut(const RequestTimeOut& request) override;
    void Connect();

    Text curPlayerId_, curToken_;
    int curServerId_ = 0;

    bool isAutoReconnect_ = false;  // the player left the game: check the connection when he returns
    bool isConnecting_ = false;     // or logging in
    int reconnectWhenFailCount_ = 0;
};

}  // namespace talvenor
