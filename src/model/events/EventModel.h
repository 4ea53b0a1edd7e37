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

/// The player's part in an event of limited time. The game server keeps it: it begins the record with each
/// window of the event, and ends it. The client only reads.
struct EventModel {
    EventModel() = default;
    /// `item` is what the event hands out, and drops `from` there.
    explicit EventModel(GameEventType type, ItemRewardType item = {}, EventItemCanCollectable from = {})
        : ItemCollectableFrom(from), type_(type), item_(item) {}
    virtual ~EventModel() = default;
    EventModel(const EventModel&) = default;
    EventModel& operator=(const EventModel&) = default;

    DateTime timeReset;
    int countDailyActive = 0;
    int endEventTrigger = 0;                        // 1: begun and not yet ended
    int64_t CumTimeItemEventAFK = 0;                // idle time that counts towards the event's item
    EventItemCanCollectable ItemCollectableFrom{};  // where that item drops

    /// None for the record of the matrix event, which never says that it runs.
    std::optional<GameEventType> Type() const { return type_; }
    /// The id of the event's own item; empty when it has none.
    std::string_view Item() const;
    bool IsActivating() const;
    /// Never so for the custom bundle and the lost treasure.
    bool IsActivatingAndNotConcluded() const;
    /// Where the event is fought for.
    int FightsLeftToday() const;
    bool IsCollectableFrom(EventItemCanCollectable source) const {
        return (ItemCollectableFrom & source) == source;
    }
    /// The window is over, and this record has yet to be ended.
    bool IsTriggerEventExpired(GameEventType eventType) const;

    virtual void OnInitEvent();
    virtual void OnEndEvent();
    virtual void OnDailyReset();

private:
    std::optional<GameEventType> type_;
    ItemRewardType item_{};
};

}  // namespace talvenor
