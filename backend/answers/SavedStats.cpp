#include "Answers.h"
#include "StoredPlayer.h"
#include "model/data/SyncEntityName.h"
#include "model/heroes/Mercenaries.h"
#include "model/net/messages/AccountMessages.h"
#include "model/shop/OfferEvents.h"

// Values that the client only wants stored: what the player has looked at, his best rank in the arena.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

SaveCachesStatsResponse Save(StoredPlayer& player, const SaveCachesStatsRequest& request) {
    switch (request.type) {
        case SaveCachesStatsRequest::SEE_DIFF_NUM_OF_MERCENARY:
            player.Edit<RentMercenaries>(
                [&](auto& rented) { rented.lastSeemNumOfMercenary = request.value; });
            break;
        case SaveCachesStatsRequest::SEE_EVENT_OFFER:
        case SaveCachesStatsRequest::SEE_EVENT_BLACK_FRIDAY: {
            const int entity = request.type == SaveCachesStatsRequest::SEE_EVENT_OFFER
                                   ? Entity::EVENT_OFFER
                                   : Entity::EVENT_BLACK_FRIDAY;
            player.Edit<EventOffer>(entity, [&](auto& event) { event.seem = true; });
            break;
        }
        case SaveCachesStatsRequest::PEAK_ARENA_RANK:
            player.statistics["peakArenaRank"] = request.value;
            break;
        case SaveCachesStatsRequest::SHARE_HERO_ON_FACEBOOK:
            player.CountAction("SHARE_HERO");
            break;
        default:
            break;
    }
    return {};
}

const Answers answers(Save);

}  // namespace
}  // namespace talvenor::backend
