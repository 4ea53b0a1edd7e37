#include "shop/ShopPacks.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ShopBeginnerPack, Member<&ShopBeginnerPack::boughtProduct>(0),
         Member<&ShopBeginnerPack::expiredAt>(1), Member<&ShopBeginnerPack::LastPurchase>(2),
         Member<&ShopBeginnerPack::showAdvancePack>(3));
DESCRIBE(BoughtLimitOfferDestiny, Member<&BoughtLimitOfferDestiny::merchantShop>(0),
         Member<&BoughtLimitOfferDestiny::merchantShopItem>(1),
         Member<&BoughtLimitOfferDestiny::LastPurchase>(2));
DESCRIBE(ShopHeroGrowthPack, Member<&ShopHeroGrowthPack::FreePackInfo>(0),
         Member<&ShopHeroGrowthPack::BoughtPackInfo>(1), Member<&ShopHeroGrowthPack::LastPurchased>(2));
DESCRIBE(ShopHeroGrowthCustom, Member<&ShopHeroGrowthCustom::hero>(0),
         Member<&ShopHeroGrowthCustom::BoughtPackInfo>(1), Member<&ShopHeroGrowthCustom::LastPurchased>(2));
DESCRIBE(GemShop, Member<&GemShop::boughtProduct>(0), Member<&GemShop::LastPurchase>(1));
DESCRIBE(FreeGem, Member<&FreeGem::CanClaimAt>(0), Member<&FreeGem::ClaimCount>(1),
         Member<&FreeGem::reset>(2));
DESCRIBE(ShopSubscription, Member<&ShopSubscription::productId>(0, "0"),
         Member<&ShopSubscription::isSubscribe>(1, "1"), Member<&ShopSubscription::ExpiredAt>(2, "2"),
         Member<&ShopSubscription::LastPurchased>(3, "3"));
DESCRIBE(ShopInvestment, Member<&ShopInvestment::claimed>(0, "0"), Member<&ShopInvestment::ExpiredAt>(1, "1"),
         Member<&ShopInvestment::bought>(2, "2"), Member<&ShopInvestment::activeCount>(3, "3"),
         Member<&ShopInvestment::activeAfterExpired>(4, "4"), Member<&ShopInvestment::LastPurchase>(5, "5"),
         Member<&ShopInvestment::isUnlimited>(6, "6"));
DESCRIBE(MonthlyCardReward, Member<&MonthlyCardReward::Id>(0, "0"),
         Member<&MonthlyCardReward::ExpiredAt>(1, "1"), Member<&MonthlyCardReward::LastClaimedAt>(2, "2"),
         Member<&MonthlyCardReward::sendRemind>(3, "3"));
DESCRIBE(MonthlyCardRewards, Member<&MonthlyCardRewards::BoughtCards>(0, "0"));

}  // namespace talvenor
