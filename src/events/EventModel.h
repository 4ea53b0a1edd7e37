#pragma once

#include <cstdint>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"

namespace talvenor {

ENUM(EventItemCanCollectable, int, NONE = 0, AFK = 1, DAILY_QUEST = 2, DUNGEON_MODE = 4, CLAN_BOSS = 8,
     EVENT_DEALS = 16, LUNAR_BOSS_HUNT = 32, NAGA_BOSS_HUNT = 64)
FLAGS(EventItemCanCollectable)

/// The player's part in an event of limited time.
struct EventModel {
    DateTime timeReset;
    int countDailyActive = 0;
    int endEventTrigger = 0;                        // 1: begun and not yet ended
    int64_t CumTimeItemEventAFK = 0;                // idle time that counts towards the event's item
    EventItemCanCollectable ItemCollectableFrom{};  // where that item drops
};

}  // namespace talvenor
