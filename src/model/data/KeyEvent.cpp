#include "model/data/KeyEvent.h"

#include "engine/describe/Describe.h"
#include "model/config/ConfigEvent.h"
#include "model/data/CreateRecords.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/WorldBoss.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRewardType.h"
#include "model/shop/OfferEvents.h"

namespace talvenor {

DESCRIBE(KeyEvent, Member<&Self::lostSigil>("0"), Member<&Self::seemEventOffer>("1"),
         Member<&Self::versionEventOffer>("2"), Member<&Self::EventOffer>().NotInJson(),
         Member<&Self::treasureHunter>("th"), Member<&Self::halloween>("ha"), Member<&Self::collectKey>("ck"),
         Member<&Self::lunar>("ln"), Member<&Self::customBundle>("cb"), Member<&Self::lostTreasure>("lt"),
         Member<&Self::eventMatrix>("em"), Member<&Self::fortuneWheel>("fw"),
         Member<&Self::seenEventSaleOff>("3"), Member<&Self::versionEventSaleOff>("4"),
         Member<&Self::seenEventSkinOfferVersion>("5"), Member<&Self::timeX2AFKClaim>("ta"),
         Member<&Self::eventWorldBoss>("wb"));

KeyEvent::KeyEvent() { CreateRecords(*this); }

namespace {

/// Calls with each event that has an item, and that item, while the event runs.
template <class F>
void ForEachItem(const KeyEvent& events, const F& f) {
    const std::pair<const EventModel*, ItemRewardType> items[] = {
        {events.treasureHunter.get(), ItemRewardType::DUNGEON_TREASURE},
        {events.halloween.get(), ItemRewardType::PUMPKIN},
        {events.collectKey.get(), ItemRewardType::EVENT_COLLECT_KEY},
        {events.lunar.get(), ItemRewardType::GOLD_INGOT},
        {events.fortuneWheel.get(), ItemRewardType::FORTUNE_WHEEL_TICKET}};
    for (const auto& [event, item] : items)
        if (event && event->IsActivatingAndNotConcluded()) f(*event, Text(ToString(item)));
}

}  // namespace

void KeyEvent::AddItemEventToGiftpack(GiftPack& giftPack, int quantity, EventItemCanCollectable source,
                                      int stage) const {
    ForEachItem(*this, [&](const EventModel& event, const Text& item) {
        if (event.IsCollectableFrom(source) && ConfigEvent::IsEventPlayerActive(*event.Type(), stage))
            giftPack.AddItem(item, quantity);
    });
}

std::vector<KeyEvent::ItemTime> KeyEvent::GetItemEventCumulativeTime() const {
    std::vector<ItemTime> times;
    ForEachItem(*this, [&](const EventModel& event, const Text& item) {
        times.push_back({*event.Type(), item, event.CumTimeItemEventAFK});
    });
    return times;
}

bool KeyEvent::HasEventItemCollectableFrom(EventItemCanCollectable source) const {
    // Those of the treasure hunter and the sigils are still to be had when the event is concluded.
    for (const EventModel* event : {static_cast<const EventModel*>(treasureHunter.get()),
                                    static_cast<const EventModel*>(lostSigil.get())})
        if (event && event->IsActivating() && event->IsCollectableFrom(source)) return true;
    bool found = false;
    ForEachItem(*this,
                [&](const EventModel& event, const Text&) { found |= event.IsCollectableFrom(source); });
    return found;
}

}  // namespace talvenor
