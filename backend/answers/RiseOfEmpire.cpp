#include "model/events/RiseOfEmpire.h"

#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "SendMail.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigRiseOfEmpire.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/data/PFStatistic.h"
#include "model/heroes/HeroHelper.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRarity.h"
#include "model/net/messages/EventMessages.h"

namespace talvenor::backend {
namespace {

constexpr int kDays = 14;

/// Mails rewards that were earned but not claimed in time.
void Close(StoredPlayer& player, RiseOfEmpire& over) {
    GiftPack left{.Name = "UI_HUB_RISE_OF_EMPIRE"};
    for (const auto* tier : GameConfigManager::ConfigRiseOfEmpire->Records()) {
        if (over.numEpicOrAboveAcquired < tier->epicHeroesNeeded || over.dictLookup.Get(tier->id)) continue;
        left.AddGiftPack(ToGiftPack(tier->GetRewards()));
        over.UpdateClaimReward(tier->id);
    }
    if (left.IsEmpty()) return;
    player.SetSection(over);
    MailUnclaimed(player, std::move(left));
}

/// The event runs at a different time for each player, followed by a pause of the same length.
const PeriodicUpdate begins("rise of empire", [](StoredPlayer& player) {
    if (!PFStatistic::IsVerifiedAt(player.Statistic("stage"))) return;
    auto last = player.Section<RiseOfEmpire>();
    if (last.IsExpired()) Close(player, last);
    const DateTime now = UtcTime::Now();
    if (last.expireAt != DateTime() && now < last.expireAt.AddDays(kDays)) return;
    RiseOfEmpire event{.expireAt = now.AddDays(kDays)};
    event.Init();
    player.SetSection(event);
});

const ActionCounter heroes([](StoredPlayer& player, ActionName action, int times) {
    if (action != "SUMMON_EPIC_HERO") return;
    auto event = player.Section<RiseOfEmpire>();
    if (event.IsExpired()) return;
    event.IncrNumEpicOrAboveAcquire(times);
    player.SetSection(event);
});

int EpicHeroesOf(const StoredPlayer& player) {
    return static_cast<int>(std::ranges::count_if(player.items, [](const auto& entry) {
        return entry.second.ItemClass == "Hero" &&
               HeroHelper::TierOf(entry.second) >= static_cast<int>(ItemRarity::Epic);
    }));
}

/// Counts heroes who weren't summoned: some come from shards, others rise to epic rank.
const ChangeHandler others([](const StoredPlayer& before, StoredPlayer& player) {
    const int won = EpicHeroesOf(player) - EpicHeroesOf(before);
    if (won < 1) return;
    auto event = player.Section<RiseOfEmpire>();
    const auto last = before.Section<RiseOfEmpire>();
    const int summoned = event.numEpicOrAboveAcquired - last.numEpicOrAboveAcquired;
    if (event.IsExpired() || event.expireAt != last.expireAt || won <= summoned) return;
    event.IncrNumEpicOrAboveAcquire(won - summoned);
    player.SetSection(event);
});

ClaimRiseOfEmpireRewardResponse Claim(StoredPlayer& player, const ClaimRiseOfEmpireRewardRequest& request) {
    auto event = player.Section<RiseOfEmpire>();
    const auto* tier = GameConfigManager::ConfigRiseOfEmpire->GetConfigById(request.rewardIndex);
    if (!tier || event.IsExpired()) throw Refusal{Error::ROE_INVALID_REWARD_ID};
    if (event.dictLookup.Get(tier->id)) throw Refusal{Error::ROE_ALREADY_CLAIMED};
    if (event.numEpicOrAboveAcquired < tier->epicHeroesNeeded)
        throw Refusal{Error::ROE_NOT_ENOUGH_HERO_ACQUIRED};
    event.UpdateClaimReward(tier->id);
    player.SetSection(event);
    return {.rewards = Give(player, ToGiftPack(tier->GetRewards()))};
}

MarkAsSeenROEResponse MarkSeen(StoredPlayer& player, const MarkAsSeenROERequest&) {
    player.Edit<RiseOfEmpire>([&](auto& event) {
        if (event.seen) throw Refusal{Error::ROE_ALREADY_SEEN};
        event.seen = true;
    });
    return {};
}

const Answers answers(Claim, MarkSeen);

}  // namespace
}  // namespace talvenor::backend
