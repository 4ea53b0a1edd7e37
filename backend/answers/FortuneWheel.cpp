#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "PickWheelSlot.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/config/GameConfigManager.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"

namespace talvenor::backend {
namespace {

/// Returns the player's record of the event. Unlike RequireEvent, this doesn't ask for a stage, because the
/// wheel is open to all players.
EventFortuneWheel Running(const StoredPlayer& player) {
    if (!ConfigEvent::IsEventActive(GameEventType::FortuneWheel)) throw Refusal{Error::EVENT_INACTIVE};
    return player.Section<EventFortuneWheel>();
}

ClaimFortuneWheelRewardResponse Spin(StoredPlayer& player, const ClaimFortuneWheelRewardRequest& request) {
    constexpr int kMax = 5;
    EventFortuneWheel event = Running(player);
    if (request.numSpin < 1 || request.numSpin > kMax) throw Refusal{Error::WRONG_REQUEST};
    Use(player, "FORTUNE_WHEEL_TICKET", request.numSpin, Error::ITEM_NOT_ENOUGH_QUANTITY);
    ClaimFortuneWheelRewardResponse answer{.listItemIdxReceived = kEmpty};
    for (int i = 0; i < request.numSpin; ++i) {
        const auto& slot = PickWheelSlot(*GameConfigManager::ConfigWheelOfFortune,
                                         !std::exchange(event.usedFirstSpin, true));
        answer.listItemIdxReceived.push_back(slot.id);
        event.progressPoint = SaturatedSum(event.progressPoint, slot.milestone);
    }
    player.SetSection(event);
    answer.giftPack = Give(player, GameConfigManager::ConfigWheelOfFortune->GenerateGiftPackFromRecordIds(
                                       answer.listItemIdxReceived));
    return answer;
}

ClaimFortuneWheelChestResponse OpenChest(StoredPlayer& player, const ClaimFortuneWheelChestRequest& request) {
    EventFortuneWheel event = Running(player);
    const auto* chest =
        GameConfigManager::ConfigWheelOfFortuneMilestoneReward->GetConfigById(request.chestId);
    if (!chest) throw Refusal{Error::WRONG_REQUEST};
    if (event.claimedChestId.Contains(chest->id)) throw Refusal{Error::FORTUNE_WHEEL_ALREADY_CLAIMED_CHEST};
    if (event.progressPoint < chest->milestone) throw Refusal{Error::FORTUNE_WHEEL_NOT_ENOUGH_PROGRESS};
    event.claimedChestId.push_back(chest->id);
    player.SetSection(event);
    player.Grant(chest->GenerateGiftPack());
    return {};
}

MarkAsSeenFortuneWheelResponse MarkSeen(StoredPlayer& player, const MarkAsSeenFortuneWheelRequest& request) {
    EventFortuneWheel event = Running(player);
    event.seenEvent |= request.seenDaily;
    event.seenBossDaily |= request.seenBossDaily;
    player.SetSection(event);
    return {};
}

const Answers answers(Spin, OpenChest, MarkSeen);

/// The event's boss can be fought again each day, and players are told of it again.
const PeriodicUpdate boss("naga boss", DayOf, [](StoredPlayer& player) {
    auto event = player.Section<EventFortuneWheel>();
    if (std::exchange(event.seenBossDaily, false)) player.SetSection(event);
});

}  // namespace
}  // namespace talvenor::backend
