#include "shop/ShopOffers.h"

#include "engine/describe/Describe.h"
#include "items/CustomItemReward.h"

namespace talvenor {

DESCRIBE(PFShopCustomOffer, Member<&PFShopCustomOffer::catalogId>(0, "cid"),
         Member<&PFShopCustomOffer::numAvailable>(1, "n"), Member<&PFShopCustomOffer::itemRewards>(2, "i"));
DESCRIBE(ShopCustomOffer, Member<&ShopCustomOffer::dailyOffers>(0), Member<&ShopCustomOffer::weeklyOffers>(1),
         Member<&ShopCustomOffer::monthlyOffers>(2), Member<&ShopCustomOffer::countRefreshDailyOffer>(3),
         Member<&ShopCustomOffer::timeResetDailyOffer>(4), Member<&ShopCustomOffer::timeResetWeeklyOffer>(5),
         Member<&ShopCustomOffer::timeResetMonthlyOffer>(6));
DESCRIBE(ShopDungeonCustomOffer, Member<&ShopDungeonCustomOffer::customOfferPack>(0),
         Member<&ShopDungeonCustomOffer::expiredAt>(1), Member<&ShopDungeonCustomOffer::bought>(2));
DESCRIBE(ShopDungeonPersonalCustom, Member<&ShopDungeonPersonalCustom::listCustomOfferPack>(0),
         Member<&ShopDungeonPersonalCustom::isFirstInit>(1),
         Member<&ShopDungeonPersonalCustom::nextShowUp>(2));
DESCRIBE(ShopPersonalOffer, Member<&ShopPersonalOffer::shopId>(0), Member<&ShopPersonalOffer::expiredAt>(1),
         Member<&ShopPersonalOffer::bought>(2));
DESCRIBE(ShopPersonalOffers, Member<&ShopPersonalOffers::offers>(0),
         Member<&ShopPersonalOffers::LastPurchase>(1));
DESCRIBE(FirstPurchaseOffer, Member<&FirstPurchaseOffer::activeAt>(0),
         Member<&FirstPurchaseOffer::claimAt>(1), Member<&FirstPurchaseOffer::canActive>(2),
         Member<&FirstPurchaseOffer::seem>(3));
DESCRIBE(ShopLoginOffer, Member<&ShopLoginOffer::showAt>(0), Member<&ShopLoginOffer::limitShowUp>(1),
         Member<&ShopLoginOffer::expiredAt>(2), Member<&ShopLoginOffer::isLastTimeInPeriod>(3));
DESCRIBE(ShopSkinOffer, Member<&ShopSkinOffer::seenSkinIds>(0));

}  // namespace talvenor
