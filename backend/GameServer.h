#pragma once

#include <chrono>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "StoredPlayer.h"
#include "net/transport/NetRouter.h"
#include "net/transport/NetServer.h"

namespace talvenor {
struct LoginRequest;
}

namespace talvenor::backend {

class PlayerStore;

/// A connection, and whose it is.
struct GameSession : NetPlayer {
    using NetPlayer::NetPlayer;
    StoredPlayer* player = nullptr;  // since the login
};

/// Talks to the clients: logins, and the commands that Answers know.
class GameServer : NetListener {
public:
    /// Clients have to show the key to connect.
    GameServer(PlayerStore& players, const std::string& connectionKey);
    ~GameServer() override;

    int Port() const { return server_.Port(); }
    /// Deals with what has come in; waits so long when it is nothing.
    void Update(std::chrono::milliseconds wait = {}) { server_.Update(wait); }

    PlayerStore& Players() { return players_; }
    /// Changes a player's data, keeps them, and tells his client. When the change throws, nothing has
    /// happened.
    void Change(StoredPlayer& player, const std::function<void()>& change);
    /// Sends a message to a player; nothing happens when he is not online.
    template <class Message>
    void Push(const StoredPlayer& player, const Message& message) {
        if (GameSession* session = SessionOf(player)) session->Send(message, true);
    }

    /// For Answers.
    template <class Question, class Function>
    void Subscribe(Function answer) {
        router_.Subscribe<Question>([this, answer](const Question& question, GameSession& session) {
            using Answer = std::invoke_result_t<Function, StoredPlayer&, const Question&>;
            RunCommand(question.Header, session, [&] {
                if constexpr (std::is_void_v<Answer>) {
                    Change(*session.player, [&] { answer(*session.player, question); });
                } else {
                    Answer result;
                    Change(*session.player, [&] { result = answer(*session.player, question); });
                    session.Reply(question, std::move(result));
                }
            });
        });
    }

private:
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override;
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo& info) override;

    void Login(const LoginRequest& request, GameSession& session);
    void RunCommand(const RequestHeader& header, GameSession& session, const std::function<void()>& command);
    GameSession* SessionOf(const StoredPlayer& player);

    PlayerStore& players_;
    NetRouter<GameSession> router_{"game server"};
    std::map<NetPeer*, std::shared_ptr<GameSession>> sessions_;
    NetServer server_{*this};
};

}  // namespace talvenor::backend
