#include "model/shop/ShopPacks.h"

#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(ShopBeginnerPack,
         Member<&Self::boughtProduct>(0),
         Member<&Self::expiredAt>(1),
         Member<&Self::LastPurchase>(2),
         Member<&Self::showAdvancePack>(3));
DESCRIBE(BoughtLimitOfferDestiny,
         Member<&Self::merchantShop>(0),
         Member<&Self::merchantShopItem>(1),
         Member<&Self::LastPurchase>(2));
DESCRIBE(ShopHeroGrowthPack,
         Member<&Self::FreePackInfo>(0),
         Member<&Self::BoughtPackInfo>(1),
         Member<&Self::LastPurchased>(2));
DESCRIBE(ShopHeroGrowthCustom,
         Member<&Self::hero>(0),
         Member<&Self::BoughtPackInfo>(1),
         Member<&Self::LastPurchased>(2));
DESCRIBE(GemShop, Member<&Self::boughtProduct>(0), Member<&Self::LastPurchase>(1));
DESCRIBE(FreeGem, Member<&Self::CanClaimAt>(0), Member<&Self::ClaimCount>(1), Member<&Self::reset>(2));
DESCRIBE(ShopSubscription,
         Member<&Self::productId>(0, "0"),
         Member<&Self::isSubscribe>(1, "1"),
         Member<&Self::ExpiredAt>(2, "2"),
         Member<&Self::LastPurchased>(3, "3"));
DESCRIBE(ShopInvestment,
         Member<&Self::claimed>(0, "0"),
         Member<&Self::ExpiredAt>(1, "1"),
         Member<&Self::bought>(2, "2"),
         Member<&Self::activeCount>(3, "3"),
         Member<&Self::activeAfterExpired>(4, "4"),
         Member<&Self::LastPurchase>(5, "5"),
         Member<&Self::isUnlimited>(6, "6"));
DESCRIBE(MonthlyCardReward,
         Member<&Self::Id>(0, "0"),
         Member<&Self::ExpiredAt>(1, "1"),
         Member<&Self::LastClaimedAt>(2, "2"),
         Member<&Self::sendRemind>(3, "3"));
DESCRIBE(MonthlyCardRewards, Member<&Self::BoughtCards>(0, "0"));

bool ShopSubscription::IsSubscribed() const { return isSubscribe || ExpiredAt > Clock::UtcNow(); }

}  // namespace talvenor
