#pragma once

#include <functional>
#include <optional>

#include "engine/core/Ref.h"
#include "net/transport/Frame.h"
#include "net/transport/NetClient.h"

namespace talvenor {

struct BattleResultData;

/// The battle server's way to the coordinator that has started it, on the same machine. It only tells;
/// nothing comes back.
class CoordinatorLink : public Object, ClientReceiveNetDataHandler {
public:
    static constexpr int MAX_ATTEMPT_RETRY_CONNECT = 5;

    /// Given up means that the link was lost so often, or never stood.
    CoordinatorLink(int port, std::function<void()> givenUp);
    /// Once a frame.
    void Update() { client_.Update(); }
    /// While there is no connection the newest message waits for it.
    void Send(const BattleResultData& record);
    bool IsConnected() const { return client_.Peer() && client_.Peer()->IsConnected(); }

private:
    void Connect();
    void SendWaiting();
    void OnLost();
    void Perform(NetClient&, const std::shared_ptr<NetPeer>&, FrameReader&) override {}
    void OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&, const DisconnectInfo& info) override;
    void OnPeerConnected(const std::shared_ptr<NetPeer>& peer) override;
    void OnTimeRequestTimeOut(const RequestTimeOut&) override {}

    int port_;
    std::function<void()> givenUp_;
    int attemptRetry_ = 0;  // how often the link was lost
    FrameWriter netWriter_;
    bool isWaiting_ = false;  // what was written last
    NetClient client_{"battle server", *this};
};

}  // namespace talvenor
