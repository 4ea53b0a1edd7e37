#pragma once

#include <chrono>
#include <map>
#include <memory>

#include "engine/Loop.h"
#include "model/net/transport/NetPlayer.h"
#include "model/net/transport/NetRouter.h"
#include "model/net/transport/NetServer.h"

namespace talvenor {

/// A small server on the loopback address. Tests say what it answers.
struct TestServer : NetListener {
    NetRouter<NetPlayer> router{"test server"};
    std::map<NetPeer*, std::shared_ptr<NetPlayer>> players;
    std::shared_ptr<NetPlayer> last;  // the newest of them
    int connects = 0;
    NetServer server{*this};

    explicit TestServer(int port = 0) { server.Start("127.0.0.1", port, "key", true); }

    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override {
        ++connects;
        last = players[peer.get()] = std::make_shared<NetPlayer>("", peer);
    }
    void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override {
        router.ReadAllPackets(frame, *players[peer.get()]);
    }
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo&) override {
        players.erase(peer.get());
    }
};

/// Runs both sides until a condition is true; false if that takes too long.
template <class Server, class Update, class Condition>
bool Until(Server& server, Update&& update, Condition&& condition) {
    // Enough for a busy machine. Usually nobody waits that long.
    auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        server.server.Update(std::chrono::milliseconds(1));
        update();
    }
    return true;
}

}  // namespace talvenor
