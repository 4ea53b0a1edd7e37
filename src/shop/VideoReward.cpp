#include "shop/VideoReward.h"

#include <utility>

#include "engine/scene/Component.h"
#include "net/api/APINetworkHelper.h"
#include "platform/RewardedAds.h"
#include "ui/UIManager.h"

namespace talvenor {

void VideoReward::ClaimWhenWatched(Component& screen, std::function<void()> claim) {
    RewardedAds::Instance()->OnReceivedReward.Add(
        screen.Visit(),
        [claim = std::move(claim)](const Text&, int) { APINetworkHelper::WhenConnected(claim); });
}

void VideoReward::Watch() {
    RewardedAds& ads = *RewardedAds::Instance();
    if (ads.IsReady()) return ads.Show();
    ShowFloatingText("UI_ADS_NOT_READY");
    ads.Load();
}

}  // namespace talvenor
