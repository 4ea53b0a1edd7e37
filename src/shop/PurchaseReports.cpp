#include "shop/PurchaseReports.h"

#include <cstdlib>

#include "data/Me.h"
#include "engine/values/FindBy.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigHeroGrowthPack.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/OfferMessages.h"
#include "model/shop/ShopPacks.h"
#include "model/shop/SpenderTier.h"
#include "platform/GameAnalytic.h"
#include "platform/InAppStore.h"
#include "platform/Products.h"

namespace talvenor {

using Tables = GameConfigManager;

void PurchaseReports::Paid(const Text& productId) {
    const double listPrice = std::strtod(std::string(Products::ListPrice(productId)).c_str(), nullptr);
    const auto [price, currency] =
        InAppStore::Instance()->PaymentFor(productId).value_or(InAppStore::Payment{listPrice, "USD"});
    GameAnalytic::RecordFBPurchase(static_cast<float>(price), currency);
    GameAnalytic::CheckSendFirstPurchase(PlayerMe(), productId, price, currency);
}

void PurchaseReports::Granted(const ClaimCustomOfferRequest& claim, const GiftPack& reward) {
    using Claim = ClaimCustomOfferRequest;
    switch (claim.type) {
        case Claim::TYPE_DAILY_OFFER:
            return GameAnalytic::PurchaseSpecialDailyPack(claim.pack, reward.Items);
        case Claim::TYPE_WEEKLY_OFFER:
            return GameAnalytic::PurchaseSpecialWeeklyPack(claim.pack, reward.Items);
        case Claim::TYPE_MONTHLY_OFFER:
            return GameAnalytic::PurchaseSpecialMonthlyPack(claim.pack, reward.Items);
        default:
            return claim.pack == 1 ? GameAnalytic::ClaimSpecialEventFreePack(reward.Items)
                                   : GameAnalytic::PurchaseSpecialEventPack(claim.pack, reward.Items);
    }
}
void PurchaseReports::Granted(const ClaimCustomDungeonOfferRequest& claim, const GiftPack& reward) {
    GameAnalytic::PurchaseCustomPersonalOffer(ToString(static_cast<SpenderTier>(claim.pack)), reward.Items);
}
void PurchaseReports::Granted(const ClaimLoginOfferPackRequest& claim, const GiftPack&) {
    GameAnalytic::PurchaseLoginOffers(claim.catalogId, Me().Statistic.Stage, Me().Statistic.Server);
}
void PurchaseReports::Granted(const ClaimPersonalOfferRequest& claim, const GiftPack&) {
    if (const auto* pack = Tables::ConfigBeginnerAndAdvancePack->GetConfigById(claim.merchantItemId))
        GameAnalytic::PurchasePersonalOffer(pack->displayName);
}

// --- Growth packs, by the tier and division that they ask for

static const PackageInfo* FindGrowth(std::string_view catalogId, int id) {
    const auto* packs = Tables::ConfigHeroGrowthPack->GetConfigByCatalogId(catalogId);
    return packs ? FindBy(packs->ListOfferReward, &PackageInfo::id, id) : nullptr;
}
void PurchaseReports::Granted(const BuyHeroGrowthPackRequest& claim, const GiftPack&) {
    if (const PackageInfo* pack = FindGrowth(claim.catalogId, claim.packId))
        GameAnalytic::PurchaseHeroGrowthPack(claim.catalogId, pack->t, pack->d);
}
void PurchaseReports::Granted(const BuyHeroGrowthCustomRequest& claim, const GiftPack&) {
    const auto shop = Me().Data.KeyShop.shopHeroGrowthCustom;
    if (const PackageInfo* pack = FindGrowth("custom_pack", claim.packId); pack && shop)
        GameAnalytic::PurchaseHeroCustomGrowthPack(shop->hero, pack->t, pack->d);
}

}  // namespace talvenor
