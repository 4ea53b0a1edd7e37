#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/time/MainThread.h"
#include "model/net/transport/NetTransport.h"

namespace talvenor {

class NetClient;
struct RequestTimeOut;

/// Handles requests that got no answer in time.
class IReceiveNetDataHandler {
public:
    virtual ~IReceiveNetDataHandler() = default;
    virtual void OnTimeRequestTimeOut(const RequestTimeOut& request) = 0;
};

/// The events that the owner of a client's connection has to handle. All come on the main thread.
class ClientReceiveNetDataHandler : public IReceiveNetDataHandler {
public:
    virtual void Perform(NetClient& client, const std::shared_ptr<NetPeer>& peer, FrameReader& frame) = 0;
    /// Called when the connection could not be made, or has ended. Not called after Stop.
    virtual void OnConnectFail(NetClient& client, const std::shared_ptr<NetPeer>& peer,
                               const DisconnectInfo& info) = 0;
    virtual void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) = 0;
};

/// A client's connection to one server, over reliable UDP or TCP.
class NetClient : NetListener {
public:
    NetClient(std::string name, ClientReceiveNetDataHandler& handler);
    ~NetClient() override;

    /// Timeouts and limits of the UDP connection, from the next start on.
    UdpParams Params;

    /// Starts to connect. Returns false if there is a connection already: call Stop first, even if that
    /// connection has ended. Throws if it can't even try to connect. If `clientPort` is taken or below 1,
    /// any free port is used.
    bool StartUDP(const std::string& address, int port, const std::string& key, int clientPort = 0);
    bool StartTCP(const std::string& address, int port);
    /// Returns a random `clientPort`.
    static int RandomClientPort();
    void Stop();
    /// Tells the handler what has happened. Call it once a frame.
    void Update();

    const std::string& Name() const { return name_; }
    /// Returns null before a start and after Stop.
    const std::shared_ptr<NetPeer>& Peer() const { return peer_; }

private:
    bool Start(const char* transport, const std::string& address, int port);
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnPeerMessage(const std::shared_ptr<NetPeer>& peer, FrameReader& frame) override;
    void OnPeerDisconnected(const std::shared_ptr<NetPeer>& peer, const DisconnectInfo& info) override;

    std::string name_;
    ClientReceiveNetDataHandler& handler_;
    std::shared_ptr<NetEvents> events_;
    std::unique_ptr<NetTransport> transport_;
    std::shared_ptr<NetPeer> peer_;
    std::optional<MainThread::Awaited> connecting_;
};

}  // namespace talvenor
