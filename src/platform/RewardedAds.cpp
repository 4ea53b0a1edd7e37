#include "platform/RewardedAds.h"

#include "engine/io/Settings.h"
#include "platform/PublisherSdkAPI.h"

namespace talvenor {

static std::string OwnReward() { return Settings::Get("ads.rewarded"); }

bool RewardedAds::IsAvailable() const { return !OwnReward().empty(); }

// The publisher's campaigns are told about each video.

using Campaigns = PublisherSdkAPI;
static constexpr auto kPartner = Campaigns::AdPartner::AppLovin;

RewardedAds::RewardedAds() {
    OnReceivedReward.Add([](const Text&, int) { Campaigns::OnFinishAds(kPartner); });
}
void RewardedAds::Load() {
    Campaigns::OnRequestAds(kPartner);
    Fetch();
}
void RewardedAds::Show() {
    if (!IsReady()) return;
    Campaigns::OnBeginAds(kPartner);
    Play();
}
void RewardedAds::Play() { OnReceivedReward(OwnReward(), 1); }

std::unique_ptr<RewardedAds>& RewardedAds::Instance() {
    static auto& ads = *new std::unique_ptr<RewardedAds>(std::make_unique<RewardedAds>());
    return ads;
}

}  // namespace talvenor
