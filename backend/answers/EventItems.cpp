#include "EventItems.h"

#include "StoredPlayer.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventModel.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity) {
    static const KeyEvent events;
    if (quantity > 0) events.AddItemEventToGiftpack(reward, quantity, from, player.Statistic("stage"));
}

void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, int from, int until) {
    GiftPack dropping;
    AddEventItems(dropping, player, EventItemCanCollectable::AFK, 1);
    for (const Text& item : dropping.Items) {
        const int each = item == "FORTUNE_WHEEL_TICKET" ? 120 : 20;  // minutes of idle time
        const int found = until / each - from / each;
        if (found > 0) reward.AddItem(item, found);
    }
}

}  // namespace talvenor::backend
