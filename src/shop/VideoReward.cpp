#include "shop/VideoReward.h"

#include <utility>

#include "engine/text/Translate.h"
#include "net/api/APINetworkHelper.h"
#include "platform/RewardedAds.h"
#include "ui/UIManager.h"

namespace talvenor {

void VideoReward::Await(std::function<void()> claim) {
    Stop();
    watched_ = RewardedAds::Instance()->OnReceivedReward.Add(
        [claim = std::move(claim)](const Text&, int) { APINetworkHelper::WhenConnected(claim); });
}
void VideoReward::Stop() {
    if (watched_) RewardedAds::Instance()->OnReceivedReward.Remove(std::exchange(watched_, {}));
}

void VideoReward::Watch() {
    RewardedAds& ads = *RewardedAds::Instance();
    if (ads.IsReady()) return ads.Show();
    Tell("UI_ADS_NOT_READY");
    ads.Load();
}

}  // namespace talvenor
