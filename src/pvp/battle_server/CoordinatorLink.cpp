#include "pvp/battle_server/CoordinatorLink.h"

#include "battle/BattleResultData.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/time/After.h"
#include "foundation/ACNetConst.h"

namespace talvenor {

CoordinatorLink::CoordinatorLink(int port) : port_(port) {
    // Short times are enough, because the coordinator is on the same machine.
    client_.Params.ReconnectDelay = std::chrono::milliseconds(200);
    client_.Params.DisconnectTimeout = std::chrono::seconds(5);
    Connect();
}

void CoordinatorLink::Connect() {
    const bool isTried = Guarded("the link to the coordinator", [this] {
        client_.Stop();
        client_.StartUDP("localhost", port_, ACNetConst::KEY_SERVER_BATTLE());
    });
    if (!isTried) OnLost();
}

void CoordinatorLink::Update() {
    client_.Update();
    if (isSent_ && client_.Peer()) isDelivered_ = client_.Peer()->IsAllDelivered();
}

void CoordinatorLink::OnPeerConnected(const std::shared_ptr<NetPeer>& peer) {
    LogInfo("Connected to {}", peer->Address());
    if (!isDelivered_ && netWriter_.Bytes().size() > 0) SendAgain();
}

void CoordinatorLink::OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>& peer,
                                    const DisconnectInfo& info) {
    LogWarning("PeerDisconnected info = {}", ToString(info.Reason));
    // The coordinator may hang up as soon as it has the message.
    isDelivered_ |= std::exchange(isSent_, false) && peer && peer->IsAllDelivered();
    OnLost();
}

void CoordinatorLink::OnLost() {
    ++attemptRetry_;
    if (IsGivenUp()) return LogError("Nobody listens on port {}", port_);
    LogInfo("Attempt retry {}", attemptRetry_);
    AfterUnscaled(1, this, [this] { Connect(); });
}

void CoordinatorLink::Send(const BattleResultData& record) {
    netWriter_.Reset();
    netWriter_.PutBool(true);
    netWriter_.PutBody(TypeOf<BattleResultData>::value, &record);
    isDelivered_ = false;
    if (IsConnected()) SendAgain();
}

void CoordinatorLink::SendAgain() {
    isSent_ = true;
    client_.Peer()->Send(netWriter_.Bytes());
    client_.Peer()->Flush();
}

}  // namespace talvenor
