#include "model/data/KeyEvent.h"

#include <algorithm>
#include <stdexcept>

#include "engine/describe/Describe.h"
#include "model/config/ConfigEvent.h"
#include "model/data/CreateRecords.h"
#include "model/data/PlayerRecords.h"
#include "model/events/ItemEvents.h"
#include "model/events/WorldBoss.h"
#include "model/items/GiftPack.h"
#include "model/shop/OfferEvents.h"

namespace talvenor {

#define TALVENOR_PART(event, item, from, offers, Part, Kept, member, json, ...) Member<&Self::member>(json),
DESCRIBE(KeyEvent, Member<&Self::lostSigil>("0"), Member<&Self::seemEventOffer>("1"),
         Member<&Self::versionEventOffer>("2"), Member<&Self::EventOffer>().NotInJson(),
         TALVENOR_EXCHANGE_EVENTS(TALVENOR_PART) Member<&Self::collectKey>("ck"),
         Member<&Self::customBundle>("cb"), Member<&Self::lostTreasure>("lt"), Member<&Self::eventMatrix>("em"),
         Member<&Self::fortuneWheel>("fw"), Member<&Self::seenEventSaleOff>("3"),
         Member<&Self::versionEventSaleOff>("4"), Member<&Self::seenEventSkinOfferVersion>("5"),
         Member<&Self::timeX2AFKClaim>("ta"), Member<&Self::eventWorldBoss>("wb"));
#undef TALVENOR_PART

KeyEvent::KeyEvent() { CreateRecords(*this); }

std::vector<const EventModel*> KeyEvent::All() const {
    std::vector<const EventModel*> all;
    PlayerRecords::ForEach<KeyEvent, EventModel>([&]<class Place>(Place) {
        if (const EventModel* event = (this->*Place::kRecord).get()) all.push_back(event);
    });
    std::ranges::sort(all, {}, &EventModel::Type);
    return all;
}

const ExchangeEvent& KeyEvent::Exchange(GameEventType type) const {
    static const KeyEvent fresh;
    for (const KeyEvent* events : {this, &fresh})
        for (const EventModel* event : events->All())
            if (const auto* exchange = dynamic_cast<const ExchangeEvent*>(event);
                exchange && exchange->Type() == type)
                return *exchange;
    throw std::logic_error("This event trades nothing");
}

/// Calls `f` with each event whose item drops at present.
template <class F>
static void ForEachDroppingEvent(const KeyEvent& events, const F& f) {
    for (const EventModel* event : events.All())
        if (!event->Item().empty() && event->IsActivatingAndNotConcluded()) f(*event);
}

void KeyEvent::AddItemEventToGiftpack(GiftPack& giftPack, int quantity, EventItemCanCollectable source,
                                      int stage) const {
    ForEachDroppingEvent(*this, [&](const EventModel& event) {
        if (event.IsCollectableFrom(source) && ConfigEvent::IsEventPlayerActive(*event.Type(), stage))
            giftPack.AddItem(event.Item(), quantity);
    });
}

std::vector<KeyEvent::ItemTime> KeyEvent::GetItemEventCumulativeTime() const {
    std::vector<ItemTime> times;
    ForEachDroppingEvent(*this, [&](const EventModel& event) {
        times.push_back({*event.Type(), event.Item(), event.CumTimeItemEventAFK});
    });
    return times;
}

bool KeyEvent::HasEventItemCollectableFrom(EventItemCanCollectable source) const {
    return std::ranges::any_of(All(), [&](const EventModel* event) {
        // The items of the treasure hunter and the lost sigils still drop once the event is concluded.
        const bool staysOpen = event == treasureHunter.get() || event == lostSigil.get();
        return event->IsCollectableFrom(source) &&
               (staysOpen ? event->IsActivating() : event->IsActivatingAndNotConcluded());
    });
}

}  // namespace talvenor
