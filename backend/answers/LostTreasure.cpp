#include <algorithm>

#include "Answers.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigLostTreasure.h"
#include "model/config/GameConfigManager.h"
#include "model/events/ItemEvents.h"
#include "model/events/LostTreasureBoard.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"

namespace talvenor::backend {
namespace {

constexpr auto kType = GameEventType::The_Lost_Treasure;

/// Each slot counts one kind of action.
const ActionCounter slots([](StoredPlayer& player, ActionName action, int times) {
    const int stage = player.Statistic("stage");
    if (!ConfigEvent::IsEventPlayerActive(kType, stage)) return;
    player.Edit<EventTheLostTreasure>([&](auto& event) {
        for (const auto* slot : GameConfigManager::ConfigLostTreasure->Records())
            if (slot->keyQuest == action.text && slot->IsUnlockedByCurrentStage(stage)) {
                int& done = event.questProgress[slot->idx];
                done = std::max(SaturatedSum(done, times), 0);  // gems can be refunded
            }
    });
});

EventCollectLostTreasureResponse Collect(StoredPlayer& player,
                                         const EventCollectLostTreasureRequest& request) {
    using Request = EventCollectLostTreasureRequest;
    using Table = ConfigLostTreasure;
    RequireEvent(player, kType);
    auto event = player.Section<EventTheLostTreasure>();

    List<int>* claimed = nullptr;
    const Table::Rewards* rewards = nullptr;
    const Table::Rewards final{Table::GetItemFinalReward()};
    bool isDone = false;
    switch (request.typeReward) {
        case Request::COLLECT_QUEST_SLOT: {
            const int need = GameConfigManager::ConfigLostTreasure->GetProgressRequired(request.idx);
            isDone = event.questProgress.Get(request.idx) >= need;
            claimed = &event.listSlotClaimed;
            rewards = Table::GetItemSlotReward(request.idx);
            break;
        }
        case Request::COLLECT_HORIZONTAL:
            isDone =
                LostTreasureBoard::IsLineComplete(event.listSlotClaimed, LostTreasureBoard::Row(request.idx));
            claimed = &event.listHorizontalClaimed;
            rewards = Table::GetItemHorizontalReward(request.idx);
            break;
        case Request::COLLECT_VERTICAL:
            isDone = LostTreasureBoard::IsLineComplete(event.listSlotClaimed,
                                                       LostTreasureBoard::Column(request.idx));
            claimed = &event.listVerticalClaimed;
            rewards = Table::GetItemVerticalReward(request.idx);
            break;
        default:
            isDone = event.listSlotClaimed.Count() >= LostTreasureBoard::kSlots;
            rewards = &final;
    }
    if (!rewards) throw Refusal{Error::WRONG_REQUEST};
    if (claimed ? claimed->Contains(request.idx) : event.claimedFinalTreasure != 0)
        throw Refusal{Error::EVENT_LOST_TREASURE_CLAIMED_REWARD_ALREADY};
    if (!isDone) throw Refusal{Error::EVENT_LOST_TREASURE_PROGRESS_INVALID};
    if (claimed)
        claimed->push_back(request.idx);
    else
        event.claimedFinalTreasure = 1;
    player.SetSection(event);
    GiftPack reward;
    reward.AddCustomRewards(*rewards);
    return {.giftPack = Give(player, reward)};
}

const Answers answers(Collect);

}  // namespace
}  // namespace talvenor::backend
