#pragma once

#include <chrono>
#include <memory>
#include <string>

#include "model/net/transport/NetPeer.h"

namespace talvenor {

class NetEvents;
class TcpTransport;
class UdpTransport;

/// The servers' end of the connections: takes clients over reliable UDP, and if wanted over TCP on the same
/// port.
///
///     struct Player : NetPlayer { using NetPlayer::NetPlayer; ... };
///     class GameServer : NetListener {
///         NetServer server_{*this};
///         NetRouter<Player> router_{"game server"};
///         std::map<NetPeer*, std::shared_ptr<Player>> players_;  // made in OnPeerConnected
///
///         GameServer() {
///             router_.Subscribe<LoginRequest>([](LoginRequest& request, Player& player) {
///                 player.Reply(request, LoginResponse{.token = ...});  // or player.Refuse(request, error)
///             });
///             router_.SubscribeUnknown([](const RequestHeader& header, Player& player) {
///             player.Refuse(header, 1); }); server_.Start("127.0.0.1", port, key);
///         }
///         void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override {
///             router_.ReadAllPackets(frame, *players_[peer.get()]);
///         }
///     };
///     while (running) server_.Update(100ms);
///
/// player.Send(SyncDataMessage{...}) pushes, player.Kick(KickReason::REASON_...) ends the connection. Who has
/// not logged in has an empty token; the server compares the header's Token with the one it gave.
class NetServer {
public:
    explicit NetServer(NetListener& listener);
    ~NetServer();

    /// Port 0: any free one. Throws when the port is taken. Over TCP nobody shows the key.
    void Start(const std::string& address, int port, const std::string& key, bool takesTcp = false);
    void Stop();
    int Port() const;

    /// Waits so long for something to happen, and tells the listener. What takes longer than a moment goes on
    /// at the next call, since other servers may share the thread.
    void Update(std::chrono::milliseconds wait = {});

private:
    NetListener& listener_;
    std::shared_ptr<NetEvents> events_;
    std::unique_ptr<UdpTransport> udp_;
    std::unique_ptr<TcpTransport> tcp_;
};

}  // namespace talvenor
