#include "Answers.h"
#include "Bundles.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/EventMessages.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"

// Gifts for those who spend money: one with the first payment, then one after another.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;

struct BigOffer {
    int entity;
    const char* bundle;
    int spent;  // dollars that the player has to spend
};
constexpr BigOffer kOffers[] = {{Entity::BIG_OFFER_FIRST_PURCHASE, "FIRST_PURCHASE", 1},
                                {Entity::BIG_OFFER_GIFT_OF_SAINT, "GIFT_OF_SAINT", 99},
                                {Entity::BIG_OFFER_MIRACLE_GIFT, "MIRACLE_GIFT", 198},
                                {Entity::BIG_OFFER_FORTUNE_GIFT, "FORTUNE_GIFT", 297}};

/// Shows each gift as soon as the player has earned the one before it. He can claim it when he has spent
/// enough.
void UnlockOffers(StoredPlayer& player) {
    bool isNext = true;
    for (const BigOffer& offer : kOffers) {
        auto record = player.Section<FirstPurchaseOffer>(offer.entity);
        record.canActive = isNext;
        if (isNext && !record.IsActive() && player.Statistic("spend") >= offer.spent)
            record.activeAt = UtcTime::Now();
        player.SetSection(offer.entity, record);
        isNext = record.IsActive();
    }
}
const PeriodicUpdate first(
    "big offers", [](DateTime) { return 1; }, UnlockOffers);
const ChangeHandler later([](const StoredPlayer& before, StoredPlayer& player) {
    if (player.Statistic("spend") != before.Statistic("spend")) UnlockOffers(player);
});

ClaimBigOfferResponse Claim(StoredPlayer& player, const ClaimBigOfferRequest& request) {
    const BigOffer& offer = kOffers[request.type];
    player.Edit<FirstPurchaseOffer>(offer.entity, [&](auto& record) {
        if (!record.IsActive()) throw Refusal{Error::BIG_OFFER_NOT_ACTIVE};
        if (record.IsClaimed()) throw Refusal{Error::BIG_OFFER_CLAIMED};
        record.claimAt = UtcTime::Now();
    });
    return {.reward = Give(player, Bundle(offer.bundle))};
}

void MarkSeen(StoredPlayer& player, const SeeEventMessage& message) {
    if (message.type < SeeEventMessage::GIFT_OF_SAINT || message.type > SeeEventMessage::FORTUNE_GIFT) return;
    const int entity = kOffers[message.type].entity;
    player.Edit<FirstPurchaseOffer>(entity, [&](auto& record) { record.seem = true; });
}

const Answers answers(Claim, MarkSeen);

}  // namespace
}  // namespace talvenor::backend
