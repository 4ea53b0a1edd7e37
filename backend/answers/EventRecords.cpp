#include "Days.h"
#include "Schedule.h"
#include "data/SyncEntityName.h"
#include "events/GameEventType.h"
#include "events/ItemEvents.h"
#include "events/LoginRewards.h"
#include "foundation/UtcTime.h"

// The players' parts in the events begin with each window, have their days, and end.

namespace talvenor::backend {
namespace {

template <class Event>
void Keep(StoredPlayer& player, int entity) {
    const std::string name = "event " + std::to_string(entity);  // under which its window is remembered
    auto event = player.Section<Event>(entity);
    const int window = Schedule::WindowOf(*event.Type(), UtcTime::Now()), before = player.session.Get(name);
    if (!window && !before) return;
    event.OnDailyReset();
    if (window != before) {
        if (before) event.OnEndEvent();
        if (window) event.OnInitEvent();
    }
    player.session[name] = window;
    player.SetSection(entity, event);
}

const Days records("events", DayOf, [](StoredPlayer& player) {
    Keep<EventLostSigil>(player, SyncEntityName::EVENT_LOST_SIGIL);
    Keep<EventTreasureHunter>(player, SyncEntityName::EVENT_TREASURE_HUNTER);
    Keep<EventHalloween>(player, SyncEntityName::EVENT_HALLOWEEN);
    Keep<EventCollectKey>(player, SyncEntityName::EVENT_COLLECT_KEY);
    Keep<EventLunar>(player, SyncEntityName::EVENT_LUNAR);
    Keep<EventCustomBundle>(player, SyncEntityName::EVENT_CUSTOM_BUNDLE);
    Keep<EventTheLostTreasure>(player, SyncEntityName::EVENT_LOST_TREASURE);
    Keep<EventFortuneWheel>(player, SyncEntityName::EVENT_FORTUNE_WHEEL);
});

const Days weekly(
    "event of the week", DayOf,
    [](StoredPlayer& player) {
        auto event = player.Section<AutoWeeklyEvent>(SyncEntityName::AUTO_WEEKLY_EVENT);
        event.UpdateEvent();
        player.SetSection(SyncEntityName::AUTO_WEEKLY_EVENT, event);
    },
    Days::Order::First);

}  // namespace
}  // namespace talvenor::backend
