#include "net/messages/OfferMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"
#include "shop/ShopOffers.h"

namespace talvenor {

DESCRIBE(ClaimGemShopRequest, Member<&ClaimGemShopRequest::productId>(0));
DESCRIBE(ClaimGemShopResponse, Member<&ClaimGemShopResponse::reward>(0));
DESCRIBE(ClaimBeginnerOrAdvancePackRequest, Member<&ClaimBeginnerOrAdvancePackRequest::productId>(0),
         Member<&ClaimBeginnerOrAdvancePackRequest::merchantType>(1),
         Member<&ClaimBeginnerOrAdvancePackRequest::merchantItemId>(2),
         Member<&ClaimBeginnerOrAdvancePackRequest::isEventOffer>(3));
DESCRIBE(ClaimBeginnerOrAdvancePackResponse, Member<&ClaimBeginnerOrAdvancePackResponse::reward>(0));
DESCRIBE(SaveLimitOfferDestinyRequest, Member<&SaveLimitOfferDestinyRequest::productId>(0),
         Member<&SaveLimitOfferDestinyRequest::merchantType>(1),
         Member<&SaveLimitOfferDestinyRequest::merchantItemId>(2));
DESCRIBE(ClaimMonthlyCardRequest, Member<&ClaimMonthlyCardRequest::productId>(0));
DESCRIBE(ClaimMonthlyCardResponse, Member<&ClaimMonthlyCardResponse::reward>(0));
DESCRIBE(ClaimInvestmentPackRequest, Member<&ClaimInvestmentPackRequest::productId>(0));
DESCRIBE(ClaimInvestmentPackResponse, Member<&ClaimInvestmentPackResponse::reward>(0));
DESCRIBE(ClaimInvestmentPackRewardRequest, Member<&ClaimInvestmentPackRewardRequest::recordId>(0));
DESCRIBE(ClaimInvestmentPackRewardResponse, Member<&ClaimInvestmentPackRewardResponse::reward>(0));
DESCRIBE(ActiveBattlePassRequest, Member<&ActiveBattlePassRequest::productId>(0));
DESCRIBE(ActiveBattlePassResponse, Member<&ActiveBattlePassResponse::reward>(0));
DESCRIBE(BuyBattlePassLevelRequest, Member<&BuyBattlePassLevelRequest::alias>(0),
         Member<&BuyBattlePassLevelRequest::uptoLevel>(1), Member<&BuyBattlePassLevelRequest::spendGem>(2));
DESCRIBE(BuyBattlePassLevelResponse);
DESCRIBE(ClaimBattlePassRewardRequest, Member<&ClaimBattlePassRewardRequest::alias>(0),
         Member<&ClaimBattlePassRewardRequest::freeList>(1),
         Member<&ClaimBattlePassRewardRequest::paidList>(2));
DESCRIBE(ClaimBattlePassRewardResponse, Member<&ClaimBattlePassRewardResponse::reward>(0));
DESCRIBE(ClaimPersonalOfferRequest, Member<&ClaimPersonalOfferRequest::productId>(0),
         Member<&ClaimPersonalOfferRequest::merchantItemId>(1));
DESCRIBE(ClaimPersonalOfferResponse, Member<&ClaimPersonalOfferResponse::reward>(0));
DESCRIBE(SubscriptionRequest, Member<&SubscriptionRequest::productId>(0),
         Member<&SubscriptionRequest::isTrial>(1));
DESCRIBE(SubscriptionResponse);
DESCRIBE(GetFreePackRequest, Member<&GetFreePackRequest::catalogId>(0),
         Member<&GetFreePackRequest::packId>(1));
DESCRIBE(GetFreePackResponse);
DESCRIBE(BuyHeroGrowthPackRequest, Member<&BuyHeroGrowthPackRequest::catalogId>(0),
         Member<&BuyHeroGrowthPackRequest::packId>(1));
DESCRIBE(BuyHeroGrowthPackResponse);
DESCRIBE(ClaimCustomOfferRequest, Member<&ClaimCustomOfferRequest::type>(0),
         Member<&ClaimCustomOfferRequest::pack>(1));
DESCRIBE(ClaimCustomOfferResponse, Member<&ClaimCustomOfferResponse::reward>(0));
DESCRIBE(RefreshCustomDailyOfferRequest);
DESCRIBE(RefreshCustomDailyOfferResponse, Member<&RefreshCustomDailyOfferResponse::newOffers>(0));
DESCRIBE(SelectItemCustomOfferRequest, Member<&SelectItemCustomOfferRequest::type>(0),
         Member<&SelectItemCustomOfferRequest::pack>(1),
         Member<&SelectItemCustomOfferRequest::listConfigId>(2));
DESCRIBE(SelectItemCustomOfferResponse);
DESCRIBE(BuyHeroGrowthCustomRequest, Member<&BuyHeroGrowthCustomRequest::packId>(0));
DESCRIBE(BuyHeroGrowthCustomResponse);
DESCRIBE(LockHeroGrowthCustomRequest, Member<&LockHeroGrowthCustomRequest::hero>(0));
DESCRIBE(LockHeroGrowthCustomResponse);
DESCRIBE(SelectItemCustomDungeonOfferRequest, Member<&SelectItemCustomDungeonOfferRequest::pack>(1),
         Member<&SelectItemCustomDungeonOfferRequest::listConfigId>(2));
DESCRIBE(SelectItemCustomDungeonOfferResponse);
DESCRIBE(ClaimCustomDungeonOfferRequest, Member<&ClaimCustomDungeonOfferRequest::pack>(0));
DESCRIBE(ClaimCustomDungeonOfferResponse, Member<&ClaimCustomDungeonOfferResponse::reward>(0));
DESCRIBE(ClaimLoginOfferPackRequest, Member<&ClaimLoginOfferPackRequest::remoteId>(0),
         Member<&ClaimLoginOfferPackRequest::catalogId>(1));
DESCRIBE(ClaimLoginOfferPackResponse, Member<&ClaimLoginOfferPackResponse::reward>(0));
DESCRIBE(UpdateLoginOfferPackRequest, Member<&UpdateLoginOfferPackRequest::limitShowUp>(0));
DESCRIBE(UpdateLoginOfferPackResponse);
DESCRIBE(ClaimBigOfferRequest, Member<&ClaimBigOfferRequest::type>(0));
DESCRIBE(ClaimBigOfferResponse, Member<&ClaimBigOfferResponse::reward>(0));
DESCRIBE(ClaimSkinPackRequest, Member<&ClaimSkinPackRequest::productId>(0));
DESCRIBE(ClaimSkinPackResponse, Member<&ClaimSkinPackResponse::giftPack>(0));
DESCRIBE(MarkSeenSkinOfferRequest, Member<&MarkSeenSkinOfferRequest::seenSkinIds>(0));
DESCRIBE(MarkSeenSkinOfferResponse, Member<&MarkSeenSkinOfferResponse::seenSkinIds>(0));

}  // namespace talvenor
