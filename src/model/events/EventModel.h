#pragma once

#include <cstdint>
#include <optional>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"

namespace talvenor {

ENUM(EventItemCanCollectable, int, NONE = 0, AFK = 1, DAILY_QUEST = 2, DUNGEON_MODE = 4, CLAN_BOSS = 8,
     EVENT_DEALS = 16, LUNAR_BOSS_HUNT = 32, NAGA_BOSS_HUNT = 64)
FLAGS(EventItemCanCollectable)

enum class GameEventType : int;
enum class ItemRewardType : int;

/// The player's record of a limited-time event. The game server starts and ends it.
struct EventModel {
    EventModel() = default;
    /// `item` is the event's own item, and `from` becomes ItemCollectableFrom.
    explicit EventModel(GameEventType type, ItemRewardType item = {}, EventItemCanCollectable from = {})
        : ItemCollectableFrom(from), type_(type), item_(item) {}
    virtual ~EventModel() = default;
    EventModel(const EventModel&) = default;
    EventModel& operator=(const EventModel&) = default;

    DateTime timeReset;
    int countDailyActive = 0;
    int endEventTrigger = 0;                        // 1: begun and not yet ended
    int64_t CumTimeItemEventAFK = 0;                // idle time for the event's item; nothing counts it
    EventItemCanCollectable ItemCollectableFrom{};  // some of the places where that item drops

    /// Returns the type of the event, or none for the matrix event, whose record never counts as running.
    std::optional<GameEventType> Type() const { return type_; }
    /// Returns the id of the event's own item, or an empty text if it has none.
    std::string_view Item() const;
    bool IsActivating() const;
    /// Returns whether the event is running and not concluded yet. Always false for the custom bundle and the
    /// lost treasure.
    bool IsActivatingAndNotConcluded() const;
    /// Returns how many more fights the player has today. For events that have fights.
    int FightsLeftToday() const;
    bool IsCollectableFrom(EventItemCanCollectable source) const {
        return (ItemCollectableFrom & source) == source;
    }
    /// Returns whether the event has expired by the dates in its table, but this record has yet to be ended.
    bool IsTriggerEventExpired(GameEventType eventType) const;

    virtual void OnInitEvent();
    virtual void OnEndEvent();
    virtual void OnDailyReset();

private:
    std::optional<GameEventType> type_;
    ItemRewardType item_{};
};

}  // namespace talvenor
