#include "Answers.h"
#include "Owned.h"
#include "config/ConfigFastReward.h"
#include "config/ConfigIdleReward.h"
#include "config/ConfigVip.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "foundation/UtcTime.h"
#include "modes/campaign/IdleTime.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/LoginRewardMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

/// Idle rewards of some minutes at once. Each day begins with a free one.
ClaimFastRewardResponse Claim(StoredPlayer& player, const ClaimFastRewardRequest& request) {
    auto fast = player.Section<FastReward>(SyncEntityName::FAST_REWARD);
    const DateTime now = UtcTime::Now();
    if (fast.LastClaimAt.Date() != now.Date()) fast.CurrentIndex = fast.CountClaim = 0;
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(player.Statistic("vipLevel"));
    const auto* row = GameConfigManager::ConfigFastReward->GetConfigById(fast.CurrentIndex);
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(player.Statistic("stage"));
    // The player has agreed to the price that the screen showed.
    if (!vip || !row || !rates || fast.CurrentIndex >= vip->fastRewardCount ||
        request.DailyIndex != fast.CurrentIndex || request.SpendGem != row->gemPrice)
        throw Refusal{NetAPIErrorCode::COMMON_ERROR};
    if (row->gemPrice > 0) Pay(player, "GE", row->gemPrice, NetAPIErrorCode::NOT_ENOUGH_GEM);

    ClaimFastRewardResponse answer{.reward = std::make_shared<GiftPack>()};
    answer.reward->IncGold(rates->GetGoldProfitEach(row->consumeMinutes));
    answer.reward->IncHeroExp(rates->GetHeroExpProfitEach(row->consumeMinutes));
    answer.reward->IncAccountExp(rates->AccountExpPerMinute * row->consumeMinutes);
    answer.reward->IncHeroEssence(rates->GetHeroEssenceProfitEach(row->consumeMinutes));
    answer.reward->IncBlessingEssence(rates->GetBlessingEssenceProfitEach(row->consumeMinutes));
    player.Grant(*answer.reward);
    ++fast.CurrentIndex;
    fast.LastClaimAt = now;
    player.SetSection(SyncEntityName::FAST_REWARD, fast);
    return answer;
}

const Answers answers(Claim);

}  // namespace
}  // namespace talvenor::backend
