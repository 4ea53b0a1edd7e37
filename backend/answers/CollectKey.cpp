#include "Answers.h"
#include "Owned.h"
#include "engine/math/Random.h"
#include "engine/values/FindBy.h"
#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigCollectKeyReward.h"
#include "model/config/GameConfigManager.h"
#include "model/config/Rewards.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"

// Each floor of the event is a wall of bricks. A key opens one of them. Behind one brick are the reward that
// the player has chosen and the way to the next floor.

namespace talvenor::backend {
namespace {

using Action = EvtCollectKeyRequestAction;
using Reward = ConfigCollectKeyRewardRecord;

constexpr int kBricks = EventCollectKey::kBricks;
constexpr auto kKey = "EVENT_COLLECT_KEY";

const ConfigCollectKeyReward& Table() { return *GameConfigManager::ConfigCollectKeyReward; }

void Select(const StoredPlayer& player, EventCollectKey& event, const EventCollectKeyRequest& request) {
    const Reward* reward = Table().GetConfigByItemId(event.floor, request.itemDesireSelected);
    if (!reward) throw Refusal{Error::EVENT_COLLECT_KEY_CONF_NOT_FOUND};
    if (event.claimedDesireReward) throw Refusal{Error::EVENT_COLLECT_KEY_CLAIMED_ALREADY};
    if (!reward->IsDesireReward() || reward->IsUltimateReward() != event.IsUltimateFloor() ||
        reward->floorRequired > event.floor || reward->stageRequired > player.Statistic("stage"))
        throw Refusal{Error::EVENT_COLLECT_KEY_SELECT_ITEM_INVALID};
    if (event.TimesRewarded(reward->id) >= reward->maxReward)
        throw Refusal{Error::EVENT_COLLECT_KEY_MAX_ITEM_SELECTED};
    event.itemDesire = request.itemDesireSelected;
    event.defaultItem = request.useDefault;
}

void Begin(EventCollectKey& event) {
    if (event.hasBegun) throw Refusal{Error::EVENT_COLLECT_KEY_WRONG_ACTION};
    if (!event.FindDesiredReward()) throw Refusal{Error::EVENT_COLLECT_KEY_DESIRE_ITEM_EMPTY};
    event.hasBegun = 1;
    event.claimedDesireReward = 0;
}

/// Opens a brick. Only the chosen reward counts towards its limit. The way behind its brick stays open, even
/// if the player can't win this reward again.
const Reward& Open(EventCollectKey& event, int brick, bool hasDesired) {
    const Reward* reward = hasDesired ? event.FindDesiredReward() : nullptr;
    if (!reward) {
        const auto& common = Table().listRewardCommon;
        if (common.empty()) throw Refusal{Error::EVENT_COLLECT_KEY_POOL_REWARD_NOT_FOUND};
        reward = Extensions::GetRandom(common);
    } else {
        event.claimedDesireReward = 1;
        auto won = FindBy(event.listRewarded, &CollectKeyItemRewarded::configId, reward->id);
        if (!won) {
            won = std::make_shared<CollectKeyItemRewarded>(CollectKeyItemRewarded{.configId = reward->id});
            event.listRewarded.push_back(won);
        }
        ++won->numRewarded;
    }
    event.listBrickUnlocked[brick] = reward->id;
    return *reward;
}

void Search(StoredPlayer& player, EventCollectKey& event, const std::vector<int>& bricks,
            EventCollectKeyResponse& answer) {
    if (!event.hasBegun) throw Refusal{Error::EVENT_COLLECT_KEY_NOT_BEGIN};
    const int closed = kBricks - event.listBrickUnlocked.Count();
    if (bricks.empty()) throw Refusal{Error::EVENT_COLLECT_KEY_WRONG_ACTION};
    Use(player, kKey, static_cast<int>(bricks.size()), Error::EVENT_COLLECT_KEY_ITEM_NOT_FOUND);
    // The chosen reward may be behind any closed brick.
    const int place = event.claimedDesireReward ? -1 : Random::Battle().Int(0, closed);
    GiftPack found;
    for (int i = 0; i < static_cast<int>(bricks.size()); ++i) {
        const Reward& reward = Open(event, bricks[i], i == place);
        AddReward(found, reward.itemId, reward.quantity);
        answer.rewardId = reward.id;
        answer.listRewardsAutoSearch[bricks[i]] = reward.id;
    }
    answer.giftPack = Give(player, found);
}

void BeginNextFloor(EventCollectKey& event) {
    if (!event.claimedDesireReward) throw Refusal{Error::EVENT_COLLECT_KEY_DESIRE_ITEM_NOT_CLAIMED};
    const Reward* last = event.FindDesiredReward();
    ++event.floor;
    event.listBrickUnlocked.clear();
    event.claimedDesireReward = 0;
    const bool isOfOtherKind = event.floor % 10 == 0 || (event.floor % 10 == 1 && event.floor > 10);
    const bool isUsedUp = last && event.TimesRewarded(last->id) >= last->maxReward;
    if (!event.defaultItem || isOfOtherKind || isUsedUp) event.itemDesire = "";
    if (event.itemDesire.empty()) event.hasBegun = 0;
}

EventCollectKeyResponse Play(StoredPlayer& player, const EventCollectKeyRequest& request) {
    if (request.eventType != GameEventType::Collect_Key) throw Refusal{Error::EVENT_WRONG_TYPE};
    RequireEvent(player, request.eventType);
    auto event = player.Section<EventCollectKey>();
    EventCollectKeyResponse answer;
    switch (request.act) {
        case Action::USE_KEY:
            if (request.brickIndex < 0 || request.brickIndex >= kBricks ||
                event.listBrickUnlocked.Contains(request.brickIndex))
                throw Refusal{Error::EVENT_COLLECT_KEY_WRONG_ACTION};
            Search(player, event, {request.brickIndex}, answer);
            answer.listRewardsAutoSearch = {};
            break;
        case Action::SELECT_REWARD:
            Select(player, event, request);
            break;
        case Action::INIT:
            Begin(event);
            break;
        case Action::MOVE_NEXT_FLOOR:
            BeginNextFloor(event);
            break;
        case Action::AUTO_SEARCH: {
            std::vector<int> bricks;
            for (int brick = 0; brick < kBricks; ++brick)
                if (!event.listBrickUnlocked.Contains(brick)) bricks.push_back(brick);
            Search(player, event, bricks, answer);
            break;
        }
        default:
            throw Refusal{Error::EVENT_COLLECT_KEY_WRONG_ACTION};
    }
    player.SetSection(event);
    return answer;
}

const Answers answers(Play);

}  // namespace
}  // namespace talvenor::backend
