#include "Answers.h"
#include "data/SyncPlayerDataReceipt.h"
#include "modes/campaign/IdleTime.h"
#include "net/messages/AccountMessages.h"
#include "net/messages/LoginRewardMessages.h"

namespace talvenor::backend {

static HelloResponse Hello(StoredPlayer&, const HelloRequest&) { return {}; }

static UpdateAdsFastRewardStatsResponse UpdateAds(StoredPlayer& player,
                                                  const UpdateAdsFastRewardStatsRequest& request) {
    auto reward = player.Section<FastReward>(SyncEntity::kFastReward);
    reward.MaxDailyClaim = request.maxDaily;
    reward.ForwardMintutes = request.forwardMinutes;
    player.SetSection(SyncEntity::kFastReward, reward);
    return {};
}

static const Answers answers(Hello, UpdateAds);

}  // namespace talvenor::backend
