#include <algorithm>

#include "Answers.h"
#include "EventItems.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Schedule.h"
#include "Subscriptions.h"
#include "engine/math/Numbers.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigFastReward.h"
#include "model/config/ConfigGear.h"
#include "model/config/ConfigIdleReward.h"
#include "model/config/ConfigVip.h"
#include "model/config/GameConfigManager.h"
#include "model/events/LoginRewards.h"
#include "model/items/GiftPack.h"
#include "model/modes/IdleTime.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/LoginRewardMessages.h"

namespace talvenor::backend {
namespace {

const ConfigVipRecord& VipOf(const StoredPlayer& player) {
    static const ConfigVipRecord none;
    const auto* vip = GameConfigManager::ConfigVip->GetConfigRecordByLevel(player.Statistic("vipLevel"));
    return vip ? *vip : none;
}

void AddGear(GiftPack& reward, ItemRarity rarity, int count) {
    std::vector<const ConfigGearRecord*> gears;
    for (const ConfigGearRecord* gear : GameConfigManager::configGear->Records())
        if (gear->rarity == static_cast<int>(rarity)) gears.push_back(gear);
    if (gears.empty()) return;
    for (; count > 0; --count) reward.AddItem(Extensions::GetRandom(gears)->stackCatalogId, 1);
}

int MinutesSince2020(int64_t seconds) {
    return static_cast<int>(std::max<int64_t>(seconds - UtcTime::SHIFT_TIME, 0) / 60);
}

const SavedKey kSum("idle minutes");

/// Returns what the heroes earn in some minutes. The minutes of all rewards are added up. An item that takes
/// some hours is granted whenever this sum has grown by as many hours. So neither the time of day nor the
/// number of rewards makes a difference.
GiftPack Earn(StoredPlayer& player, int minutes) {
    const int stage = player.Statistic("stage");
    const auto* rates = GameConfigManager::ConfigIdleReward->GetConfigByStage(stage);
    if (!rates) throw Refusal{Error::NULL_CONFIG};
    if (Schedule::IsWeekOf(CircleEventID::X2_AFK, player)) minutes *= 2;
    // Older data has no sum, because items came at fixed times. It starts from the time of the last reward,
    // so that no item is lost.
    const int from = player.session.Get(kSum, MinutesSince2020(player.Section<IdleTime>().lastCollect));
    const int until = player.session[kSum] = SaturatedSum(from, minutes);
    const auto found = [&](auto countUntil) { return countUntil(until) - countUntil(from); };
    const auto withBonus = [](int amount, int percent) {
        return static_cast<int>(std::min<int64_t>(int64_t{amount} * (100 + percent) / 100, INT32_MAX));
    };

    GiftPack reward;
    reward.IncGold(withBonus(rates->GetGoldProfitEach(minutes), VipOf(player).afkGoldBonus));
    reward.IncHeroExp(withBonus(rates->GetHeroExpProfitEach(minutes), VipOf(player).afkHeroXP));
    reward.IncAccountExp(rates->AccountExpPerMinute * minutes);
    reward.IncHeroEssence(found([&](int minute) { return rates->GetHeroEssenceProfitEach(minute); }));
    reward.IncBlessingEssence(found([&](int minute) { return rates->GetBlessingEssenceProfitEach(minute); }));
    for (const ItemRarity rarity : {ItemRarity::Common, ItemRarity::Rare, ItemRarity::Epic,
                                    ItemRarity::Legendary, ItemRarity::Immortal, ItemRarity::Ultimate})
        AddGear(reward, rarity, found([&](int minute) { return rates->GetGearsProfitEach(minute, rarity); }));
    AddIdleEventItems(reward, player, *rates, from, until);
    AddSubscriberBonus(reward, player);
    return reward;
}

/// Pays whole minutes; the seconds beyond them count for the next time.
CollectIdleRewardResponse Collect(StoredPlayer& player, const CollectIdleRewardRequest&) {
    auto idle = player.Section<IdleTime>();
    const int64_t now = UtcTime::CurrentSeconds();
    idle.lastCollect = std::min(idle.lastCollect, now);  // the clock may have been ahead
    const int64_t most = std::max(idle.MaxCumulativeHours, VipOf(player).afkCumTime) * int64_t{3600};
    const int64_t passed = std::max<int64_t>(now - idle.lastCollect, 0);
    const int64_t paid = std::min(passed, most);
    const int minutes = static_cast<int>(paid / 60);

    CollectIdleRewardResponse answer{
        .reward = Give(player, Earn(player, minutes)), .elapseSeconds = paid, .canAccumulate = passed < most};
    if (minutes > 0) player.CountAction("COLLECT_AFK");
    idle.lastCollect = passed < most ? idle.lastCollect + minutes * 60 : now;
    player.SetSection(idle);
    return answer;
}

std::shared_ptr<GiftPack> BringForward(StoredPlayer& player, FastReward& today, int minutes) {
    auto reward = Give(player, Earn(player, minutes));
    today.LastClaimAt = UtcTime::Now();
    player.CountAction("FAST_REWARD");
    return reward;
}

ClaimFastRewardResponse ClaimFast(StoredPlayer& player, const ClaimFastRewardRequest& request) {
    auto today = player.Section<FastReward>();
    const auto* next = GameConfigManager::ConfigFastReward->GetConfigById(today.CurrentIndex);
    if (!next || today.CurrentIndex >= VipOf(player).fastRewardCount)
        throw Refusal{Error::NOT_CLAIMABLE_REWARD};
    // The player saw another price: this is a second tap, or a new day has begun.
    if (request.DailyIndex != today.CurrentIndex || request.SpendGem != next->gemPrice)
        throw Refusal{Error::FAST_REWARD_INDEX_NOT_MATCH};
    Pay(player, "GE", next->gemPrice);
    ClaimFastRewardResponse answer{.reward = BringForward(player, today, next->consumeMinutes)};
    ++today.CurrentIndex;
    player.SetSection(today);
    return answer;
}

ClaimAdsFastRewardResponse ClaimWatched(StoredPlayer& player, const ClaimAdsFastRewardRequest&) {
    ClaimAdsFastRewardResponse answer;
    player.Edit<FastReward>([&](auto& today) {
        if (today.CountClaim >= today.MaxDailyClaim) throw Refusal{Error::ADS_FAST_REWARD_LIMIT};
        answer.giftPack = BringForward(player, today, today.ForwardMintutes);
        ++today.CountClaim;
    });
    return answer;
}

/// Stores the publisher's settings, which the client reports: how many videos a day, and how many minutes of
/// income for each.
UpdateAdsFastRewardStatsResponse UpdateAds(StoredPlayer& player,
                                           const UpdateAdsFastRewardStatsRequest& request) {
    player.Edit<FastReward>([&](auto& today) {
        constexpr int kMaxVideos = 100, kMinutesOfDay = 24 * 60;
        today.MaxDailyClaim = std::min(request.maxDaily, kMaxVideos);
        today.ForwardMintutes = std::min(request.forwardMinutes, kMinutesOfDay);
    });
    return {};
}

const Answers answers(Collect, ClaimFast, ClaimWatched, UpdateAds);

const PeriodicUpdate fastRewards("fast rewards", DayOf, [](StoredPlayer& player) {
    player.Edit<FastReward>([&](auto& today) { today.CurrentIndex = today.CountClaim = 0; });
});

}  // namespace
}  // namespace talvenor::backend
