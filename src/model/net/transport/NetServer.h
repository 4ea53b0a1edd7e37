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
///             router_.SubscribeUnknown(
///                 [](const RequestHeader& header, Player& player) { player.Refuse(header, 1); });
///             server_.Start("127.0.0.1", port, key);
///         }
///         void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override {
///             router_.ReadAllPackets(frame, *players_[peer.get()]);
///         }
///     };
///     while (running) server_.Update(100ms);
///
/// player.Send(SyncDataMessage{...}) pushes, player.Kick(KickReason::REASON_...) ends the connection. A
/// player who hasn't logged in has an empty token; the server compares the header's Token with the one that
/// it gave.
class NetServer {
public:
    explicit NetServer(NetListener& listener);
    ~NetServer();

    /// Starts to accept clients. Port 0 stands for any free port. Throws if the port is taken. TCP clients
    /// aren't asked for the key.
    void Start(const std::string& address, int port, const std::string& key, bool takesTcp = false);
    void Stop();
    int Port() const;

    /// Waits up to `wait` for events, and delivers them to the listener. After 20 ms it leaves the rest for
    /// the next call, because other servers may share the thread.
    void Update(std::chrono::milliseconds wait = {});

private:
    NetListener& listener_;
    std::shared_ptr<NetEvents> events_;
    std::unique_ptr<UdpTransport> udp_;
    std::unique_ptr<TcpTransport> tcp_;
};

}  // namespace talvenor
