#include "shop/VideoReward.h"

#include <memory>
#include <utility>

#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "foundation/MessageType.h"
#include "platform/RewardedAds.h"
#include "ui/UIManager.h"

namespace talvenor {

static void WhenConnected(const std::function<void()>& step) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (me && me->IsValidConnection()) return step();
    const auto waiting = std::make_shared<Subscription>();
    *waiting = Messages::Of(MessageType::OnReLoginSuccessful).Add([waiting, step](const Message&) {
        Messages::Of(MessageType::OnReLoginSuccessful).Remove(*waiting);
        step();
    });
}

void VideoReward::Await(std::function<void()> claim) {
    Stop();
    watched_ = RewardedAds::Instance()->OnReceivedReward.Add(
        [claim = std::move(claim)](const Text&, int) { WhenConnected(claim); });
}
void VideoReward::Stop() {
    if (watched_) RewardedAds::Instance()->OnReceivedReward.Remove(std::exchange(watched_, {}));
}

void VideoReward::Watch() {
    RewardedAds& ads = *RewardedAds::Instance();
    if (ads.IsReady()) return ads.Show();
    UIManager::Instance().AddFloatingText(Translate("UI_ADS_NOT_READY"));
    ads.Load();
}

}  // namespace talvenor
