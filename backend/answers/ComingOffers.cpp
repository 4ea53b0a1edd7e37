#include <algorithm>
#include <cstdio>

#include "Answers.h"
#include "Bundles.h"
#include "ChangeHandler.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Receipts.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/ConfigLoginPackOffer.h"
#include "model/config/GameConfigManager.h"
#include "model/data/SyncEntityName.h"
#include "model/items/GiftPack.h"
#include "model/modes/TowerKind.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopOffers.h"

// Packs that the game offers by itself: for what the player has just reached, and for coming back.

namespace talvenor::backend {
namespace {

using Entity = SyncEntityName;
using Pack = ConfigBeginnerAndAdvancePackRecord;

// --- For what was reached

ClaimPersonalOfferResponse ClaimPersonal(StoredPlayer& player, const ClaimPersonalOfferRequest& request) {
    const Pack* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->GetConfigById(request.merchantItemId);
    if (!pack || pack->type != "personal" || pack->productId != request.productId)
        throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    GiftPack content = RedeemReceipt(player, pack->productId);
    player.Edit<ShopPersonalOffers>([&](auto& shop) {
        for (const auto& offer : shop.offers)
            if (offer->shopId == pack->id) offer->bought = true;
        shop.LastPurchase = UtcTime::Now();
    });
    return {.reward = Give(player, std::move(content))};
}

int HighestRaceTower(const StoredPlayer& player) {
    int highest = 0;
    for (const TowerKind& tower : TowerKind::OfRaces())
        highest = std::max(highest, player.Statistic(tower.statistic));
    return highest;
}

/// Returns whether the player has reached what a pack requires. "CHAPTER;2;20" is the stage 2-20, "TOWER;50"
/// a level of the tower, and "FACTION_TOWER;40" one of any race tower.
bool IsReached(const Pack& pack, const StoredPlayer& player) {
    int first = 0, second = 0;
    if (std::sscanf(pack.requirement.c_str(), "CHAPTER;%d;%d", &first, &second) == 2)
        return player.Statistic("stage") > first * 100 + second;
    if (std::sscanf(pack.requirement.c_str(), "FACTION_TOWER;%d", &first) == 1)
        return HighestRaceTower(player) > first;
    return std::sscanf(pack.requirement.c_str(), "TOWER;%d", &first) == 1 &&
           player.Statistic("towerLevel") > first;
}

const ChangeHandler personal([](const StoredPlayer& before, StoredPlayer& player) {
    if (player.Statistic("stage") == before.Statistic("stage") &&
        player.Statistic("towerLevel") == before.Statistic("towerLevel") &&
        HighestRaceTower(player) == HighestRaceTower(before))
        return;
    if (before.Statistic("stage") == 0) return;  // a new account has only just begun at its stage
    for (const Pack* pack : GameConfigManager::ConfigBeginnerAndAdvancePack->Records()) {
        if (pack->type != "personal" || !IsReached(*pack, player) || IsReached(*pack, before)) continue;
        const auto* product =
            GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(pack->productId);
        player.Edit<ShopPersonalOffers>([&](auto& shop) {
            shop.offers.push_back(std::make_shared<ShopPersonalOffer>(ShopPersonalOffer{
                .shopId = pack->id, .expiredAt = UtcTime::Now().AddDays(product ? product->dayExpired : 1)}));
        });
    }
});

/// Removes bought and expired offers before new ones are added, because the client only notices new ones if
/// the list gets longer.
const PeriodicUpdate over("personal offers", [](StoredPlayer& player) {
    if (!player.sections.Contains(Entity::SHOP_PERSONAL_OFFER)) return;
    auto shop = player.Section<ShopPersonalOffers>();
    const auto isOver = [](const auto& offer) { return offer->bought || offer->expiredAt <= UtcTime::Now(); };
    if (std::erase_if(shop.offers, isOver)) player.SetSection(shop);
});

// --- For coming back

ClaimLoginOfferPackResponse ClaimLogin(StoredPlayer& player, const ClaimLoginOfferPackRequest& request) {
    const auto* pack = GameConfigManager::ConfigLoginPackOffer->GetConfigByRemoteId(request.remoteId);
    // The publisher may change what is in a pack, but not its size.
    if (!pack || !request.catalogId.starts_with(pack->displayName.substr(3)) ||
        Bundle(request.catalogId).IsEmpty())
        throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    RedeemReceipt(player, pack->productId);
    player.Edit<ShopLoginOffer>([&](auto& offer) { offer.showAt = offer.expiredAt = UtcTime::Now(); });
    return {.reward = Give(player, Bundle(request.catalogId))};
}

/// Hides the offer until tomorrow after the client has shown it, or for good when the publisher's limit is
/// reached.
UpdateLoginOfferPackResponse PutOff(StoredPlayer& player, const UpdateLoginOfferPackRequest& request) {
    player.Edit<ShopLoginOffer>([&](auto& offer) {
        offer.isLastTimeInPeriod = ++offer.limitShowUp >= request.limitShowUp;
        offer.showAt = offer.isLastTimeInPeriod ? offer.expiredAt : UtcTime::Tomorrow();
    });
    return {};
}

const Answers answers(ClaimPersonal, ClaimLogin, PutOff);

/// From a player's second day on the offer runs for three days, with a pause of four in between.
const PeriodicUpdate login("login offer", DayOf, [](StoredPlayer& player) {
    constexpr int kRuns = 3, kRests = 4;
    const DateTime now = UtcTime::Now();
    auto offer = player.Section<ShopLoginOffer>();
    const bool wasAhead = offer.expiredAt > now.AddDays(kRuns);  // the clock was ahead
    if (DayOf(player.created) == DayOf(now) || (!wasAhead && offer.expiredAt.AddDays(kRests) > now)) return;
    player.SetSection(ShopLoginOffer{.showAt = now, .expiredAt = now.AddDays(kRuns)});
});

}  // namespace
}  // namespace talvenor::backend
