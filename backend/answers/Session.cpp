#include "Answers.h"
#include "modes/campaign/IdleTime.h"
#include "net/messages/AccountMessages.h"
#include "net/messages/LoginRewardMessages.h"

namespace talvenor::backend {

static HelloResponse Hello(StoredPlayer&, const HelloRequest&) { return {}; }

static ChangeAvatarResponse ChangeAvatar(StoredPlayer& player, const ChangeAvatarRequest& request) {
    player.statistics["avatar"] = request.heroId;
    return {};
}

static ChangeFrameResponse ChangeFrame(StoredPlayer& player, const ChangeFrameRequest& request) {
    player.statistics["frame"] = request.frameId;
    return {};
}

static UpdateAdsFastRewardStatsResponse UpdateAds(StoredPlayer& player,
                                                  const UpdateAdsFastRewardStatsRequest& request) {
    constexpr int kFastReward = 0;
    auto reward = player.Section<FastReward>(kFastReward);
    reward.MaxDailyClaim = request.maxDaily;
    reward.ForwardMintutes = request.forwardMinutes;
    player.SetSection(kFastReward, reward);
    return {};
}

static const Answers answers(Hello, ChangeAvatar, ChangeFrame, UpdateAds);

}  // namespace talvenor::backend
