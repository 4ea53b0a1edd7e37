#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/values/DateTime.h"
#include "engine/values/Text.h"
#include "model/events/GameEventType.h"

namespace talvenor {

enum class EventItemCanCollectable : int;
struct EventCollectKey;
struct EventCustomBundle;
struct EventFortuneWheel;
struct EventLostSigil;
struct EventModel;
struct EventOffer;
struct EventTheLostTreasure;
struct EventWorldBoss;
struct ExchangeEvent;
struct GiftPack;

/// The player's records of limited-time events.
struct KeyEvent {
    KeyEvent();

    std::shared_ptr<EventLostSigil> lostSigil;
    int seemEventOffer = 0, versionEventOffer = 0;
    std::shared_ptr<talvenor::EventOffer> EventOffer;  // sent separately, never with the section
#define TALVENOR_PART(event, item, from, offers, Part, Kept, member, ...) std::shared_ptr<struct Part> member;
    TALVENOR_EXCHANGE_EVENTS(TALVENOR_PART)
#undef TALVENOR_PART
    std::shared_ptr<EventCollectKey> collectKey;
    std::shared_ptr<EventCustomBundle> customBundle;
    std::shared_ptr<EventTheLostTreasure> lostTreasure;
    std::shared_ptr<EventModel> eventMatrix;
    std::shared_ptr<EventFortuneWheel> fortuneWheel;
    int seenEventSaleOff = 0, versionEventSaleOff = 0;
    int seenEventSkinOfferVersion = 0;
    DateTime timeX2AFKClaim;
    std::shared_ptr<EventWorldBoss> eventWorldBoss;

    /// The CumTimeItemEventAFK of an event, with its item.
    struct ItemTime {
        GameEventType event;
        Text item;
        int64_t time;
        bool operator==(const ItemTime&) const = default;
    };

    /// Returns the records that PlayerRecords lists and that derive from EventModel, sorted by event type.
    std::vector<const EventModel*> All() const;
    /// Returns the record of an exchange event, or an empty one if the server has sent none.
    const ExchangeEvent& Exchange(GameEventType event) const;

    /// Adds `quantity` of an event's item for each running event that drops it from `source` and is open to a
    /// player at campaign stage `stage`.
    void AddItemEventToGiftpack(GiftPack& giftPack, int quantity, EventItemCanCollectable source = {},
                                int stage = INT32_MAX) const;
    std::vector<ItemTime> GetItemEventCumulativeTime() const;
    bool HasEventItemCollectableFrom(EventItemCanCollectable source) const;
};

}  // namespace talvenor
