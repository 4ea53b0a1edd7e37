#include <algorithm>

#include "Answers.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigHeroSkin.h"
#include "model/config/ConfigHeroSkinShop.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/OfferEvents.h"
#include "model/shop/ShopOffers.h"

// Skins for heroes. Each month one of them is cheaper for a while.

namespace talvenor::backend {
namespace {

using Tables = GameConfigManager;

/// Hands out a skin that was paid for. One that was bought at the lower price comes even if the offer has
/// ended.
ClaimSkinPackResponse Claim(StoredPlayer& player, const ClaimSkinPackRequest& request) {
    const auto& shop = *Tables::ConfigHeroSkinShop;
    const auto* full = shop.GetConfigByProductId(request.productId);
    const auto* offer = full ? full : shop.GetConfigByDiscountProductId(request.productId);
    const auto* skin = offer ? Tables::configHeroSkin->GetConfigRecordById(offer->skinId) : nullptr;
    if (!skin) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    RedeemReceipt(player, request.productId);
    GiftPack reward;
    reward.AddItem(skin->catalogId, 1);
    reward.IncVipExp(full ? offer->vipPoint : offer->vipPointDiscount);
    return {.giftPack = Give(player, std::move(reward))};
}

MarkSeenSkinOfferResponse MarkSeen(StoredPlayer& player, const MarkSeenSkinOfferRequest& request) {
    MarkSeenSkinOfferResponse answer{.seenSkinIds = kEmpty};
    player.Edit<ShopSkinOffer>([&](auto& shop) {
        for (int skin : request.seenSkinIds)
            if (Tables::ConfigHeroSkinShop->GetConfigByHeroSkin(skin) && !shop.seenSkinIds.Contains(skin)) {
                shop.seenSkinIds.push_back(skin);
                answer.seenSkinIds.push_back(skin);
            }
    });
    player.session[kSeenSkinOffer] = player.Section<EventSkinOffer>().version;
    return answer;
}

const Answers answers(Claim, MarkSeen);

/// Offers a skin that the player doesn't have yet, for a week from his first visit in a month, but no longer
/// than the month.
const PeriodicUpdate offers("skin offer", MonthOf, [](StoredPlayer& player) {
    constexpr int kRuns = 7;
    std::vector<Text> skins;
    for (const auto* offer : Tables::ConfigHeroSkinShop->Records()) {
        const auto* skin = Tables::configHeroSkin->GetConfigRecordById(offer->skinId);
        if (offer->available && skin && !player.FindItem(skin->catalogId)) skins.push_back(skin->catalogId);
    }
    player.Edit<EventSkinOffer>([&](auto& event) {
        event.skinOfferConfigs = kEmpty;
        const DateTime now = UtcTime::Now();
        if (!skins.empty()) {
            const Text skin = Extensions::GetRandom(skins);
            event.skinOfferConfigs.push_back(std::make_shared<SkinOfferConfig>(
                SkinOfferConfig{.skinCatalogId = skin,
                                .startDate = now,
                                .endDate = std::min(now.AddDays(kRuns), UtcTime::NextMonth())}));
            ++event.version;
        }
    });
});

}  // namespace
}  // namespace talvenor::backend
