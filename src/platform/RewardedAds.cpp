#include "platform/RewardedAds.h"

#include "engine/io/Settings.h"

namespace talvenor {

static std::string OwnReward() { return Settings::Get("ads.rewarded"); }

bool RewardedAds::IsAvailable() const { return !OwnReward().empty(); }

void RewardedAds::Show() {
    if (IsReady()) OnReceivedReward(OwnReward(), 1);
}

std::unique_ptr<RewardedAds>& RewardedAds::Instance() {
    static auto& ads = *new std::unique_ptr<RewardedAds>(std::make_unique<RewardedAds>());
    return ads;
}

}  // namespace talvenor
