#include "model/shop/ShopOffers.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"
#include "model/items/CustomItemReward.h"

namespace talvenor {

DESCRIBE(PFShopCustomOffer,
         Member<&Self::catalogId>(0, "cid"),
         Member<&Self::numAvailable>(1, "n"),
         Member<&Self::itemRewards>(2, "i"));
DESCRIBE(ShopCustomOffer,
         Member<&Self::dailyOffers>(0),
         Member<&Self::weeklyOffers>(1),
         Member<&Self::monthlyOffers>(2),
         Member<&Self::countRefreshDailyOffer>(3),
         Member<&Self::timeResetDailyOffer>(4),
         Member<&Self::timeResetWeeklyOffer>(5),
         Member<&Self::timeResetMonthlyOffer>(6));
DESCRIBE(ShopDungeonCustomOffer,
         Member<&Self::customOfferPack>(0),
         Member<&Self::expiredAt>(1),
         Member<&Self::bought>(2));
DESCRIBE(ShopDungeonPersonalCustom,
         Member<&Self::listCustomOfferPack>(0),
         Member<&Self::isFirstInit>(1),
         Member<&Self::nextShowUp>(2));
DESCRIBE(ShopPersonalOffer, Member<&Self::shopId>(0), Member<&Self::expiredAt>(1), Member<&Self::bought>(2));
DESCRIBE(ShopPersonalOffers, Member<&Self::offers>(0), Member<&Self::LastPurchase>(1));
DESCRIBE(FirstPurchaseOffer,
         Member<&Self::activeAt>(0),
         Member<&Self::claimAt>(1),
         Member<&Self::canActive>(2),
         Member<&Self::seem>(3));
DESCRIBE(ShopLoginOffer,
         Member<&Self::showAt>(0),
         Member<&Self::limitShowUp>(1),
         Member<&Self::expiredAt>(2),
         Member<&Self::isLastTimeInPeriod>(3));
DESCRIBE(ShopSkinOffer, Member<&Self::seenSkinIds>(0));

bool ShopDungeonPersonalCustom::HasAnyActive() const {
    return std::ranges::any_of(listCustomOfferPack, [](const auto& offer) {
        return offer.second && offer.second->expiredAt > UtcTime::Now();
    });
}

}  // namespace talvenor
