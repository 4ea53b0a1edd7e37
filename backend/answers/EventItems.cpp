#include "EventItems.h"

#include "StoredPlayer.h"
#include "model/config/ConfigIdleReward.h"
#include "model/data/KeyEvent.h"
#include "model/events/EventModel.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

void AddEventItems(GiftPack& reward, const StoredPlayer& player, EventItemCanCollectable from, int quantity) {
    static const KeyEvent events;
    if (quantity > 0) events.AddItemEventToGiftpack(reward, quantity, from, player.Statistic("stage"));
}

void AddIdleEventItems(GiftPack& reward, const StoredPlayer& player, const ConfigIdleRewardRecord& rates,
                       int from, int until) {
    constexpr int kTicket = 120;  // minutes
    GiftPack dropping;
    AddEventItems(dropping, player, EventItemCanCollectable::AFK, 1);
    for (const Text& item : dropping.Items) {
        const int found = item == "FORTUNE_WHEEL_TICKET"
                              ? until / kTicket - from / kTicket
                              : rates.GetItemEventProfitEach(until) - rates.GetItemEventProfitEach(from);
        if (found > 0) reward.AddItem(item, found);
    }
}

}  // namespace talvenor::backend
