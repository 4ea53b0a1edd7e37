#include "model/data/ClientDataPlayer.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/LoginRewardMessages.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/RewardedAds.h"
#include "platform/UICachedDataManager.h"

namespace talvenor {
namespace {

/// Sends the publisher's settings for fast rewards to the server if they have changed: how many videos a day
/// bring a reward, and how large it is. If no videos are available, sends nothing, and the server offers
/// none.
void UpdateAdsStats(ClientDataPlayer& me) {
    if (!RewardedAds::Instance()->IsAvailable()) return;
    const UpdateAdsFastRewardStatsRequest wanted{
        .forwardMinutes = UICachedDataManager::ForwardedMinutesAdsFastReward(),
        .maxDaily = UICachedDataManager::MaxDailyAdsFastReward()};
    const auto& known = me.Data.KeyReward.FastReward;
    if (known && known->MaxDailyClaim == wanted.maxDaily && known->ForwardMintutes == wanted.forwardMinutes)
        return;
    ServerAPINetwork::Tell(wanted);
}

const bool updatesAtLogin = (APINetworkHandler::OnFirstConnected().Add<&UpdateAdsStats>(), true);

}  // namespace
}  // namespace talvenor
