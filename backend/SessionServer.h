#pragma once

#include <chrono>
#include <deque>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "MessageLimits.h"
#include "model/net/KickReason.h"
#include "model/net/transport/NetRouter.h"
#include "model/net/transport/NetServer.h"

namespace talvenor::backend {

struct StoredPlayer;

/// A connection, and the player who has logged in on it.
struct Session : NetPlayer {
    using NetPlayer::NetPlayer;
    StoredPlayer* player = nullptr;  // null if nobody is logged in
    /// Takes back the beginning of a battle. Set until the client has got the answer.
    std::function<void()> takeBackBattle;
};

/// A server that keeps a session for each connection and hands what comes in to its router.
template <class OwnSession>
class SessionServer : NetListener {
public:
    explicit SessionServer(std::string name) : router_(std::move(name)) {}
    ~SessionServer() override { server_.Stop(); }

    int Port() const { return server_.Port(); }
    void Update() {
        server_.Update();
        DropConnectionsWithoutLogin();
    }

protected:
    /// Listens on any free port of this machine. Clients need the key to connect.
    void Start(const std::string& connectionKey) { server_.Start("127.0.0.1", 0, connectionKey); }

    OwnSession* SessionOf(const StoredPlayer& player) {
        for (const auto& [peer, session] : sessions_)
            if (session->player == &player) return session.get();
        return nullptr;
    }

    /// Ends a player's former connection when he logs in again, because he can only have one.
    void EndFormerLogin(const StoredPlayer& player, const OwnSession& now) {
        OwnSession* former = SessionOf(player);
        if (!former || former == &now) return;
        former->player = nullptr;
        former->Kick(KickReason::REASON_ALREADY_LOGIN);
    }

    /// Called when a connection has ended.
    virtual void OnSessionEnded(OwnSession&) {}

    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override {
        const auto session = sessions_[peer.get()] = std::make_shared<OwnSession>(nullptr, peer);
        pendingLogins_.push_back({session, std::chrono::steady_clock::now()});
    }
    void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override {
        auto found = sessions_.find(peer.get());
        if (found == sessions_.end()) return;
        if (frame.AvailableBytes() > kMaxFrameBytes) return peer->Disconnect();
        std::shared_ptr<OwnSession> session = found->second;  // keeps it alive if it ends in here
        router_.ReadAllPackets(frame, *session);
    }
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo&) override {
        const auto ended = sessions_.extract(peer.get());
        if (!ended.empty()) OnSessionEnded(*ended.mapped());
    }

    NetRouter<OwnSession> router_;
    std::map<NetPeer*, std::shared_ptr<OwnSession>> sessions_;

private:
    struct PendingLogin {
        std::weak_ptr<OwnSession> session;
        std::chrono::steady_clock::time_point since;
    };

    /// Ends connections that don't log in soon, because their number is limited. When too many are waiting,
    /// the oldest have to go sooner.
    void DropConnectionsWithoutLogin() {
        constexpr auto kPatience = std::chrono::seconds(10);
        constexpr size_t kMax = 512;  // half of all connections
        while (!pendingLogins_.empty()) {
            const auto session = pendingLogins_.front().session.lock();
            const bool isStranger = session && !session->player;
            const bool isNew = std::chrono::steady_clock::now() < pendingLogins_.front().since + kPatience;
            if (isStranger && isNew && pendingLogins_.size() <= kMax) return;
            if (isStranger) session->Disconnect();
            pendingLogins_.pop_front();
        }
    }

    std::deque<PendingLogin> pendingLogins_;  // the oldest first
    NetServer server_{*this};
};

}  // namespace talvenor::backend
