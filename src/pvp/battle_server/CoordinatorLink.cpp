#include "pvp/battle_server/CoordinatorLink.h"

#include "battle/BattleResultData.h"
#include "engine/core/Guard.h"
#include "engine/core/Log.h"
#include "engine/time/After.h"
#include "foundation/ACNetConst.h"

namespace talvenor {

CoordinatorLink::CoordinatorLink(int port, std::function<void()> givenUp)
    : port_(port), givenUp_(std::move(givenUp)) {
    Connect();
}

void CoordinatorLink::Connect() {
    const bool isTried = Guarded("the link to the coordinator", [this] {
        client_.Stop();
        client_.StartUDP("localhost", port_, ACNetConst::KEY_SERVER_BATTLE());
    });
    if (!isTried) OnLost();
}

void CoordinatorLink::OnPeerConnected(const std::shared_ptr<NetPeer>& peer) {
    LogInfo("Connected to {}", peer->Address());
    if (isWaiting_) SendWaiting();
}

void CoordinatorLink::OnConnectFail(NetClient&, const std::shared_ptr<NetPeer>&, const DisconnectInfo& info) {
    LogWarning("PeerDisconnected info = {}", ToString(info.Reason));
    OnLost();
}

void CoordinatorLink::OnLost() {
    if (++attemptRetry_ >= MAX_ATTEMPT_RETRY_CONNECT) return givenUp_();
    LogInfo("Attempt retry {}", attemptRetry_);
    AfterUnscaled(1, this, [this] { Connect(); });
}

void CoordinatorLink::Send(const BattleResultData& record) {
    netWriter_.Reset();
    netWriter_.PutBool(true);
    netWriter_.PutBody(TypeOf<BattleResultData>::value, &record);
    isWaiting_ = true;
    if (IsConnected()) SendWaiting();
}

void CoordinatorLink::SendWaiting() {
    isWaiting_ = false;
    client_.Peer()->Send(netWriter_.Bytes());
    client_.Peer()->Flush();
}

}  // namespace talvenor
