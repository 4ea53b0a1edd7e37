#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "model/net/transport/NetRouter.h"
#include "net/transport/NetClient.h"
#include "net/transport/TimeOutChecker.h"

namespace talvenor {

struct ChatLoginResponse;
struct ChatMessage;

/// The chat server, seen from here.
class ClientChatPlayer : public NetPlayer {
public:
    explicit ClientChatPlayer(Text playerId, std::shared_ptr<NetPeer> peer = nullptr, Text token = nullptr)
        : NetPlayer(std::move(playerId), std::move(peer), std::move(token)), IsOnline(Peer() != nullptr) {}

    bool IsOnline;
};

/// What happens after a request to the chat server. Without a time-out it waits for ever.
template <class Answer>
struct ChatRequestOptions {
    std::function<void(Answer&, ClientChatPlayer&)> success = {};
    std::function<void(Answer&, int error)> error = {};
    std::function<void(Answer&, ClientChatPlayer&)> finally = {};
    float timeOut = 10;  // seconds
    std::function<void()> onTimeOut = {};
};

/// The connection to the chat server. It logs in after every connect, goes through the server's addresses,
/// and tries twice more when it is lost; after that the player's return to the game brings it back, or
/// TryAgain.
class ChatNetworkHandler : public Object, ClientReceiveNetDataHandler {
public:
    ChatNetworkHandler();

    Event<void(ChatLoginResponse&)> OnLoginSuccess;
    Event<void(const std::shared_ptr<ChatMessage>&)> OnReceiveBroadcastChat;

    void StartConnect(std::vector<std::string> ips, int port, std::string connectionKey, Text playerId,
                      Text token, int serverId);
    void Stop();
    void Update();
    const std::shared_ptr<ClientChatPlayer>& Player() const { return player_; }
    /// Whether there is no connection, and none on its way.
    bool IsLost() const { return !isConnecting_ && !(player_ && player_->IsValidConnection()); }
    /// As often as the player wants.
    void TryAgain();

    /// These answer false, and send nothing, before there was a connection.
    template <class Question>
    bool SendRequest(Question question, ChatRequestOptions<typename Question::Answer> options) {
        using Answer = typename Question::Answer;
        std::shared_ptr<ClientChatPlayer> player = player_;
        if (!player) return false;
        router_.SendRequest(
            *player, question,
            {.response = [this](Answer& answer,
                                ClientChatPlayer&) { timeOutChecker_.Remove(answer.Header.RequestId); },
             .success = std::move(options.success),
             .error = std::move(options.error),
             .finally = std::move(options.finally)});
        if (options.timeOut > 0)
            timeOutChecker_.Add(question.Header, options.timeOut, std::move(options.onTimeOut));
        return true;
    }
    template <class Message>
    bool SendMessage(const Message& message) {
        if (!player_) return false;
        player_->Send(message, true);
        return true;
    }

    void OnApplicationFocusOrUnPause(bool hasFocusOrUnPause);

private:
    void Perform(NetClient& client, const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override;
    void OnConnectFail(NetClient& client, const std::shared_ptr<NetPeer>& peer,
                       const DisconnectInfo& info) override;
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnTimeRequestTimeOut(const RequestTimeOut& request) override;
    void Connect();
    bool HasNextAddress() const;

    NetRouter<ClientChatPlayer> router_{"Chat-Client-Router"};
    NetClient netClient_{"chat-server", *this};
    TimeOutChecker timeOutChecker_{*this};
    std::shared_ptr<ClientChatPlayer> player_;

    std::vector<std::string> listServerAddress_;
    size_t curServerAddressIndex_ = 0;
    int curServerPort_ = 0;
    std::string curServerSecretKey_;
    Text curPlayerId_, curToken_;
    int curServerId_ = 0;

    bool hadSuccessfulConnection_ = false;
    bool isAutoReconnect_ = false;  // the player left the game: look after the connection when they return
    bool isConnecting_ = false;
    int reconnectWhenFailCount_ = 0;
};

}  // namespace talvenor
