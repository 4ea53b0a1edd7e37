#include "EventItems.h"

#include "StoredPlayer.h"
#include "config/ConfigEvent.h"
#include "events/GameEventType.h"
#include "events/ItemEvents.h"
#include "shop/GiftPack.h"

namespace talvenor::backend {
namespace {

/// Calls with each item, and how many minutes of rest bring one.
template <class F>
void ForEachItem(const StoredPlayer& player, EventItemCanCollectable from, const F& f) {
    static const struct {
        EventModel event;
        const char* item;
        int minutes;
    } kItems[] = {{EventTreasureHunter(), "DUNGEON_TREASURE", 20},
                  {EventHalloween(), "PUMPKIN", 20},
                  {EventCollectKey(), "EVENT_COLLECT_KEY", 20},
                  {EventLunar(), "GOLD_INGOT", 20},
                  {EventFortuneWheel(), "FORTUNE_WHEEL_TICKET", 120}};
    for (const auto& [event, item, minutes] : kItems)
        if (event.IsCollectableFrom(from) && event.IsActivatingAndNotConcluded() &&
            ConfigEvent::IsEventPlayerActive(*event.Type(), player.Statistic("stage")))
            f(item, minutes);
}

}  // namespace

void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity) {
    if (quantity > 0)
        ForEachItem(player, from, [&](const char* item, int) { reward.AddItem(item, quantity); });
}

void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, int fromMinute, int minutes) {
    ForEachItem(player, EventItemCanCollectable::AFK, [&](const char* item, int each) {
        const int found = (fromMinute + minutes) / each - fromMinute / each;
        if (found > 0) reward.AddItem(item, found);
    });
}

}  // namespace talvenor::backend
