#include "Days.h"
#include "Schedule.h"
#include "foundation/UtcTime.h"
#include "model/events/GameEventType.h"
#include "model/events/ItemEvents.h"
#include "model/events/LoginRewards.h"
#include "model/events/WorldBoss.h"
#include "model/shop/OfferEvents.h"

// The players' parts in the events begin with each window, have their days, and end.

namespace talvenor::backend {
namespace {

template <class Event>
void Keep(StoredPlayer& player) {
    const std::string name =
        "event " + std::to_string(kSectionOf<Event>);  // under which its window is remembered
    auto event = player.Section<Event>();
    const int window = Schedule::WindowOf(*event.Type(), UtcTime::Now()), before = player.session.Get(name);
    if (!window && !before) return;
    event.OnDailyReset();
    if (window != before) {
        if (before) event.OnEndEvent();
        if (window) event.OnInitEvent();
    }
    player.session[name] = window;
    player.SetSection(event);
}

const Days records("events", DayOf, [](StoredPlayer& player) {
    PlayerRecords::ForEach<KeyEvent, EventModel>(
        [&]<class Place>(Place) { Keep<typename Place::Record>(player); });
});

const Days weekly(
    "event of the week", DayOf,
    [](StoredPlayer& player) { player.Edit<AutoWeeklyEvent>([&](auto& event) { event.UpdateEvent(); }); },
    Days::Order::First);

}  // namespace
}  // namespace talvenor::backend
