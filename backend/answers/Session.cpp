#include "Answers.h"
#include "data/SyncEntityName.h"
#include "modes/campaign/IdleTime.h"
#include "net/messages/AccountMessages.h"
#include "net/messages/LoginRewardMessages.h"

namespace talvenor::backend {

static HelloResponse Hello(StoredPlayer&, const HelloRequest&) { return {}; }

static UpdateAdsFastRewardStatsResponse UpdateAds(StoredPlayer& player,
                                                  const UpdateAdsFastRewardStatsRequest& request) {
    auto reward = player.Section<FastReward>(SyncEntityName::FAST_REWARD);
    reward.MaxDailyClaim = request.maxDaily;
    reward.ForwardMintutes = request.forwardMinutes;
    player.SetSection(SyncEntityName::FAST_REWARD, reward);
    return {};
}

static const Answers answers(Hello, UpdateAds);

}  // namespace talvenor::backend
