#include "Answers.h"
#include "modes/campaign/IdleTime.h"
#include "net/messages/AccountMessages.h"
#include "net/messages/LoginRewardMessages.h"

namespace talvenor::backend {

static HelloResponse Hello(StoredPlayer&, const HelloRequest&) { return {}; }

static UpdateAdsFastRewardStatsResponse UpdateAds(StoredPlayer& player,
                                                  const UpdateAdsFastRewardStatsRequest& request) {
    constexpr int kFastReward = 0;
    auto reward = player.Section<FastReward>(kFastReward);
    reward.MaxDailyClaim = request.maxDaily;
    reward.ForwardMintutes = request.forwardMinutes;
    player.SetSection(kFastReward, reward);
    return {};
}

static const Answers answers(Hello, UpdateAds);

}  // namespace talvenor::backend
