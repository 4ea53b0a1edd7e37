#pragma once

#include "engine/core/Ref.h"
#include "model/net/transport/Frame.h"
#include "net/transport/NetClient.h"

namespace talvenor {

struct BattleResultData;

/// The battle server's connection to the coordinator that has started it, on the same machine. It only sends;
/// nothing comes back.
class CoordinatorLink : public Object, ClientReceiveNetDataHandler {
public:
    static constexpr int MAX_ATTEMPT_RETRY_CONNECT = 5;

    explicit CoordinatorLink(int port);
    /// Updates the connection. Call this once a frame.
    void Update();
    /// Sends a message, and again with each new connection until it has arrived. Only the newest one is kept.
    void Send(const BattleResultData& record);
    /// Returns true if the newest message has arrived.
    bool IsDelivered() const { return isDelivered_; }
    /// Returns true if the connection was lost or refused too often. Nothing will be sent any more.
    bool IsGivenUp() const { return attemptRetry_ >= MAX_ATTEMPT_RETRY_CONNECT; }

private:
    void Connect();
    void SendAgain();
    bool IsConnected() const { return client_.Peer() && client_.Peer()->IsConnected(); }
    void OnLost();
    void Perform(NetClient&, const std::shared_ptr<NetPeer>&, FrameReader&) override {}
    void OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&, const DisconnectInfo& info) override;
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnTimeRequestTimeOut(const RequestTimeOut&) override {}

    int port_;
    int attemptRetry_ = 0;   // how often the link was lost or refused
    FrameWriter netWriter_;  // holds the newest message
    bool isSent_ = false;    // the newest message was sent over this connection
    bool isDelivered_ = false;
    NetClient client_{"battle server", *this};
};

}  // namespace talvenor
