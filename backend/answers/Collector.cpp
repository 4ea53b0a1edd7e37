#include "Answers.h"
#include "ChangeHandler.h"
#include "ComputerPlayers.h"
#include "OtherPlayers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PlayerStore.h"
#include "Relations.h"
#include "Schedule.h"
#include "engine/math/Numbers.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigTheCollector.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"

// The collector gives chests for all the old treasures that a player has found, including those that he has
// spent.

namespace talvenor::backend {
namespace {

constexpr int kEntity = SyncEntityName::EVENT_TREASURE_HUNTER;
constexpr auto kType = GameEventType::Treasure_Hunter;

const ChangeHandler found([](const StoredPlayer& before, StoredPlayer& player) {
    const int more = CountOf(player, "DUNGEON_TREASURE") - CountOf(before, "DUNGEON_TREASURE");
    if (more <= 0 || !Schedule::WindowOf(kType, UtcTime::Now())) return;
    player.Edit<EventTreasureHunter>(
        [&](auto& event) { event.itemAccumulate = SaturatedSum(event.itemAccumulate, more); });
});

EventCollectorClaimChestResponse Claim(StoredPlayer& player, const EventCollectorClaimChestRequest& request) {
    if (request.eventType != kType) throw Refusal{Error::EVENT_WRONG_TYPE};
    RequireEvent(player, kType);
    const auto* chest = GameConfigManager::ConfigTheCollector->GetConfigById(request.confId);
    if (!chest) throw Refusal{Error::EVENT_COLLECTOR_CONFIG_NOT_EXIST};
    player.Edit<EventTreasureHunter>([&](auto& event) {
        if (event.listChestClaimed.Contains(chest->id)) throw Refusal{Error::EVENT_COLLECTOR_CLAIMED_CHEST};
        if (event.itemAccumulate < chest->itemRequired)
            throw Refusal{Error::EVENT_COLLECTOR_CONDITION_FAILED};
        event.listChestClaimed.push_back(chest->id);
    });
    GiftPack reward;
    reward.AddCustomRewards(chest->listRewards);
    return {.giftPack = Give(player, reward)};
}

/// Returns what a player has found in this event. If he hasn't been there since it began, his record still
/// belongs to the previous event.
EventTreasureHunter EventProgressOf(const StoredPlayer& player) {
    const DateTime now = UtcTime::Now();
    const int window = Schedule::WindowOf(kType, now);
    EventTreasureHunter event;
    if (player.session.Get(Schedule::WindowKeyOf(kEntity)) == window)
        event = player.Section<EventTreasureHunter>();
    if (ComputerPlayers::Is(player) && window &&
        ConfigEvent::IsPlayerUnlockedEvent(kType, player.Statistic("stage")))
        event.itemAccumulate =
            (DayOf(now) - window) * (5 + ComputerPlayers::Choose(player, "treasure", window, 60));
    return event;
}

EventCollectorGetFriendProgressResponse GetFriends(StoredPlayer& player,
                                                   const EventCollectorGetFriendProgressRequest&,
                                                   GameServer& server) {
    EventCollectorGetFriendProgressResponse answer;
    for (const StoredPlayer* other : Relations::FriendsOf(player, server.Players())) {
        auto receipt = PublicDataOf(*other);
        receipt->JsonUpdateItems = kEmpty;
        receipt->JsonEntities = {{SyncEntityName::PROFILE, receipt->JsonEntities[SyncEntityName::PROFILE]},
                                 {kEntity, ToJson(EventProgressOf(*other))}};
        answer.Receipts.push_back(std::move(receipt));
    }
    return answer;
}

const Answers answers(Claim, GetFriends);

}  // namespace
}  // namespace talvenor::backend
