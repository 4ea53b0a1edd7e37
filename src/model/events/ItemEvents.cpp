#include "model/events/ItemEvents.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/config/ConfigCollectKeyReward.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigExchangeItem.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigWheelOfFortune.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/items/ItemRewardType.h"
#include "model/pvp/Leaderboards.h"
#include "model/shop/ShopOffers.h"

namespace talvenor {

using enum EventItemCanCollectable;

EventCollectKey::EventCollectKey()
    : EventModel(GameEventType::Collect_Key, ItemRewardType::EVENT_COLLECT_KEY, AFK | DAILY_QUEST) {}
EventCustomBundle::EventCustomBundle() : EventModel(GameEventType::Custom_Bundle) {}
EventFortuneWheel::EventFortuneWheel()
    : EventModel(GameEventType::FortuneWheel, ItemRewardType::FORTUNE_WHEEL_TICKET,
                 AFK | DAILY_QUEST | EVENT_DEALS | NAGA_BOSS_HUNT) {}
EventTheLostTreasure::EventTheLostTreasure() : EventModel(GameEventType::The_Lost_Treasure) {}
EventLostSigil::EventLostSigil() : EventModel(GameEventType::Lost_Sigil) {}

DESCRIBE(ExchangeItem, Member<&Self::id>(0), Member<&Self::numExchanged>(1));
DESCRIBE(CollectKeyItemRewarded, Member<&Self::configId>(0), Member<&Self::numRewarded>(1));
DESCRIBE(EventCollectKey,
         Extends<EventModel>(),
         Member<&Self::floor>(100),
         Member<&Self::claimedDesireReward>(101),
         Member<&Self::hasBegun>(102),
         Member<&Self::itemDesire>(103),
         Member<&Self::listBrickUnlocked>(104),
         Member<&Self::listRewarded>(105),
         Member<&Self::firstInit>(106),
         Member<&Self::defaultItem>(107));
DESCRIBE(EventCustomBundle,
         Extends<EventModel>(),
         Member<&Self::eventOffers>(100),
         Member<&Self::claimedFree>(101));
DESCRIBE(EventFortuneWheel,
         Extends<EventModel>(),
         Member<&Self::progressPoint>(100),
         Member<&Self::claimedChestId>(101),
         Member<&Self::usedFirstSpin>(102),
         Member<&Self::seenEvent>(103),
         Member<&Self::seenBossDaily>(104));
DESCRIBE(ExchangeEvent, Extends<EventModel>(), Member<&Self::listExchangeItem>(100));
DESCRIBE(BossHuntEvent,
         Extends<ExchangeEvent>(),
         Member<&Self::flagSeenDaily>(101),
         Member<&Self::flagSeenBossDaily>(102),
         Member<&Self::unlockStage>(103));
DESCRIBE(EventTheLostTreasure,
         Extends<EventModel>(),
         Member<&Self::listSlotClaimed>(100),
         Member<&Self::listHorizontalClaimed>(101),
         Member<&Self::listVerticalClaimed>(102),
         Member<&Self::claimedFinalTreasure>(103),
         Member<&Self::questProgress>(104));
DESCRIBE(CollectorsEvent,
         Extends<ExchangeEvent>(),
         Member<&Self::itemAccumulate>(101),
         Member<&Self::listChestClaimed>(102));
DESCRIBE(EventLostSigil,
         Extends<EventModel>(),
         Member<&Self::beastSigil>(100),
         Member<&Self::elfSigil>(101),
         Member<&Self::goblinSigil>(102),
         Member<&Self::humanSigil>(103),
         Member<&Self::undeadSigil>(104),
         Member<&Self::demonSigil>(105),
         Member<&Self::godSigil>(106),
         Member<&Self::nagaSigil>(107),
         Member<&Self::listExchangeItem>(108),
         Member<&Self::curOpponentTeam>(109),
         Member<&Self::curOpponentProfile>(110),
         Member<&Self::listOpponentIdMatched>(111),
         Member<&Self::hasFreeRefreshTicket>(112));

#define TALVENOR_PART(event, item, from, offers, Part, Kept, ...) \
    DESCRIBE(Part, Extends<Kept>());                              \
    Part::Part() : Kept(GameEventType::event, ItemRewardType::item, from, GameConfigManager::offers) {}
TALVENOR_EXCHANGE_EVENTS(TALVENOR_PART)
#undef TALVENOR_PART

static DateTime EndOf(GameEventType type) {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(type);
    return event ? event->dtExpiredAt : DateTime();
}

// --- Exchanges

int TimesExchanged(const ExchangeItems& used, int offer) {
    const auto found = FindBy(used, &ExchangeItem::id, offer);
    return found ? found->numExchanged : 0;
}
int TimesLeft(const ConfigExchangeItemRecord& offer, const ExchangeItems& used, bool isOwned) {
    if (isOwned && GameConfigManager::configHeroSkin->GetConfigByItemId(offer.itemId)) return 0;
    return std::max(offer.maxCanExchange - TimesExchanged(used, offer.id), 0);
}

void ExchangeEvent::OnInitEvent() {
    EventModel::OnInitEvent();
    timeReset = UtcTime::Tomorrow();
    CumTimeItemEventAFK = 0;
    Clear();
}
void ExchangeEvent::OnEndEvent() {
    EventModel::OnEndEvent();
    Clear();
}
void ExchangeEvent::OnDailyReset() {
    EventModel::OnDailyReset();
    timeReset = UtcTime::Tomorrow();
}

void CollectorsEvent::Clear() {
    ExchangeEvent::Clear();
    itemAccumulate = 0;
    listChestClaimed.clear();
}
void BossHuntEvent::Clear() {
    ExchangeEvent::Clear();
    flagSeenDaily = flagSeenBossDaily = false;
}
void BossHuntEvent::OnDailyReset() {
    ExchangeEvent::OnDailyReset();
    flagSeenDaily = flagSeenBossDaily = false;
}

// --- Lost sigils

void EventLostSigil::ForgetOpponent() {
    curOpponentProfile = nullptr;
    curOpponentTeam = kEmpty;
}
void EventLostSigil::OnInitEvent() {
    EventModel::OnInitEvent();
    timeReset = UtcTime::Tomorrow();
    hasFreeRefreshTicket = true;
    listExchangeItem = kEmpty;
}
void EventLostSigil::OnDailyReset() {
    EventModel::OnDailyReset();
    timeReset = UtcTime::Tomorrow();
    hasFreeRefreshTicket = true;
    ForgetOpponent();
    listOpponentIdMatched = kEmpty;
}
void EventLostSigil::OnEndEvent() {
    EventModel::OnEndEvent();
    beastSigil = elfSigil = goblinSigil = humanSigil = undeadSigil = demonSigil = godSigil = nagaSigil = 0;
    listExchangeItem = kEmpty;
    ForgetOpponent();
    listOpponentIdMatched = kEmpty;
}

// --- Others

const ConfigCollectKeyRewardRecord* EventCollectKey::FindDesiredReward() const {
    return itemDesire.empty()
               ? nullptr
               : GameConfigManager::ConfigCollectKeyReward->GetConfigByItemId(floor, itemDesire);
}
int EventCollectKey::TimesRewarded(int reward) const {
    const auto found = FindBy(listRewarded, &CollectKeyItemRewarded::configId, reward);
    return found ? found->numRewarded : 0;
}
void EventCollectKey::Clear() {
    floor = 1;
    hasBegun = claimedDesireReward = 0;
    itemDesire = {};
    CumTimeItemEventAFK = 0;
    listBrickUnlocked.clear();
    listRewarded.clear();
}
void EventCollectKey::OnInitEvent() {
    EventModel::OnInitEvent();
    Clear();
}
void EventCollectKey::OnEndEvent() {
    EventModel::OnEndEvent();
    Clear();
}

bool EventFortuneWheel::HasCollectableChests() const {
    return std::ranges::any_of(
        GameConfigManager::ConfigWheelOfFortuneMilestoneReward->Records(), [&](const auto* chest) {
            return chest->milestone <= progressPoint && !claimedChestId.Contains(chest->id);
        });
}
void EventFortuneWheel::OnInitEvent() {
    EventModel::OnInitEvent();
    progressPoint = 0;
    claimedChestId.clear();
    usedFirstSpin = seenEvent = seenBossDaily = false;
}

void EventCustomBundle::OnInitEvent() {
    EventModel::OnInitEvent();
    timeReset = EndOf(GameEventType::Custom_Bundle);
    claimedFree = false;
    eventOffers = kEmpty;
}

void EventTheLostTreasure::Clear() {
    claimedFinalTreasure = 0;
    listSlotClaimed = listHorizontalClaimed = listVerticalClaimed = kEmpty;
    questProgress = kEmpty;
}
void EventTheLostTreasure::OnInitEvent() {
    EventModel::OnInitEvent();
    timeReset = EndOf(GameEventType::The_Lost_Treasure);
    Clear();
}
void EventTheLostTreasure::OnEndEvent() {
    EventModel::OnEndEvent();
    Clear();
}

}  // namespace talvenor
