#include "Answers.h"
#include "config/ConfigIdleReward.h"
#include "config/GameConfigManager.h"
#include "data/SyncEntityName.h"
#include "foundation/UtcTime.h"
#include "modes/campaign/IdleTime.h"
#include "net/codes/NetAPIErrorCode.h"
#include "net/messages/CampaignMessages.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

/// Pays whole minutes; the seconds beyond them count for the next time.
CollectIdleRewardResponse Collect(StoredPlayer& player, const CollectIdleRewardRequest&) {
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(player.Statistic("stage"));
    if (!rates) throw Refusal{NetAPIErrorCode::NULL_CONFIG};
    auto idle = player.Section<IdleTime>(SyncEntityName::IDLE_TIME);
    int64_t now = UtcTime::CurrentSeconds(), most = idle.MaxCumulativeHours * int64_t{3600};
    int64_t passed = std::max<int64_t>(now - idle.lastCollect, 0);

    CollectIdleRewardResponse answer{.reward = std::make_shared<GiftPack>(),
                                     .elapseSeconds = std::min(passed, most),
                                     .canAccumulate = passed < most};
    int minutes = static_cast<int>(answer.elapseSeconds / 60);
    answer.reward->IncGold(rates->GetGoldProfitEach(minutes));
    answer.reward->IncHeroExp(rates->GetHeroExpProfitEach(minutes));
    answer.reward->IncAccountExp(rates->AccountExpPerMinute * minutes);
    answer.reward->IncHeroEssence(rates->GetHeroEssenceProfitEach(minutes));
    answer.reward->IncBlessingEssence(rates->GetBlessingEssenceProfitEach(minutes));
    player.Grant(*answer.reward);
    idle.lastCollect = passed < most ? idle.lastCollect + minutes * 60 : now;
    player.SetSection(SyncEntityName::IDLE_TIME, idle);
    return answer;
}

const Answers answers(Collect);

}  // namespace
}  // namespace talvenor::backend
