/*
 * Gives the fields of the shop and offer messages their positions. Positions belong to one message
 * and are not shared: the same field name can have different numbers in two messages, so a line
 * can't be copied from one to another without checking it. Messages without fields of their own
 * are still described, with an empty list.
 */
#include "model/net/messages/OfferMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"
#include "model/shop/ShopOffers.h"

namespace talvenor {

DESCRIBE(ClaimGemShopRequest, Member<&Self::productId>(0));
DESCRIBE(ClaimGemShopResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimBeginnerOrAdvancePackRequest,
         Member<&Self::productId>(0),
         Member<&Self::merchantType>(1),
         Member<&Self::merchantItemId>(2),
         Member<&Self::isEventOffer>(3));
DESCRIBE(ClaimBeginnerOrAdvancePackResponse, Member<&Self::reward>(0));
// The first three positions match ClaimBeginnerOrAdvancePackRequest, but productId is an int here
// and a Text there. No response is described after it, since the request names none.
DESCRIBE(SaveLimitOfferDestinyRequest,
         Member<&Self::productId>(0),
         Member<&Self::merchantType>(1),
         Member<&Self::merchantItemId>(2));
DESCRIBE(ClaimMonthlyCardRequest, Member<&Self::productId>(0));
DESCRIBE(ClaimMonthlyCardResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimInvestmentPackRequest, Member<&Self::productId>(0));
DESCRIBE(ClaimInvestmentPackResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimInvestmentPackRewardRequest, Member<&Self::recordId>(0));
DESCRIBE(ClaimInvestmentPackRewardResponse, Member<&Self::reward>(0));
DESCRIBE(ActiveBattlePassRequest, Member<&Self::productId>(0));
DESCRIBE(ActiveBattlePassResponse, Member<&Self::reward>(0));
// uptoLevel and spendGem are both int, so the compiler would not notice if their positions were
// exchanged.
DESCRIBE(BuyBattlePassLevelRequest,
         Member<&Self::alias>(0),
         Member<&Self::uptoLevel>(1),
         Member<&Self::spendGem>(2));
DESCRIBE(BuyBattlePassLevelResponse);
// Both lists hold ints; exchanging positions 1 and 2 would claim free rewards as paid ones and the
// reverse.
DESCRIBE(ClaimBattlePassRewardRequest,
         Member<&Self::alias>(0),
         Member<&Self::freeList>(1),
         Member<&Self::paidList>(2));
DESCRIBE(ClaimBattlePassRewardResponse, Member<&Self::reward>(0));
// merchantItemId has position 1 here, but 2 in ClaimBeginnerOrAdvancePackRequest, which puts
// merchantType in between.
DESCRIBE(ClaimPersonalOfferRequest, Member<&Self::productId>(0), Member<&Self::merchantItemId>(1));
DESCRIBE(ClaimPersonalOfferResponse, Member<&Self::reward>(0));
DESCRIBE(SubscriptionRequest, Member<&Self::productId>(0), Member<&Self::isTrial>(1));
DESCRIBE(SubscriptionResponse);
DESCRIBE(GetFreePackRequest, Member<&Self::catalogId>(0), Member<&Self::packId>(1));
DESCRIBE(GetFreePackResponse);
DESCRIBE(BuyHeroGrowthPackRequest, Member<&Self::catalogId>(0), Member<&Self::packId>(1));
DESCRIBE(BuyHeroGrowthPackResponse);
DESCRIBE(ClaimCustomOfferRequest, Member<&Self::type>(0), Member<&Self::pack>(1));
DESCRIBE(ClaimCustomOfferResponse, Member<&Self::reward>(0));
DESCRIBE(RefreshCustomDailyOfferRequest);
DESCRIBE(RefreshCustomDailyOfferResponse, Member<&Self::newOffers>(0));
DESCRIBE(SelectItemCustomOfferRequest,
         Member<&Self::type>(0),
         Member<&Self::pack>(1),
         Member<&Self::listConfigId>(2));
DESCRIBE(SelectItemCustomOfferResponse);
DESCRIBE(BuyHeroGrowthCustomRequest, Member<&Self::packId>(0));
DESCRIBE(BuyHeroGrowthCustomResponse);
DESCRIBE(LockHeroGrowthCustomRequest, Member<&Self::hero>(0));
DESCRIBE(LockHeroGrowthCustomResponse);
DESCRIBE(SelectItemCustomDungeonOfferRequest, Member<&Self::pack>(1), Member<&Self::listConfigId>(2));
DESCRIBE(SelectItemCustomDungeonOfferResponse);
DESCRIBE(ClaimCustomDungeonOfferRequest, Member<&Self::pack>(0));
DESCRIBE(ClaimCustomDungeonOfferResponse, Member<&Self::reward>(0));
// Two Text ids side by side: only the positions tell remoteId from catalogId.
DESCRIBE(ClaimLoginOfferPackRequest, Member<&Self::remoteId>(0), Member<&Self::catalogId>(1));
DESCRIBE(ClaimLoginOfferPackResponse, Member<&Self::reward>(0));
DESCRIBE(UpdateLoginOfferPackRequest, Member<&Self::limitShowUp>(0));
DESCRIBE(UpdateLoginOfferPackResponse);
DESCRIBE(ClaimBigOfferRequest, Member<&Self::type>(0));
DESCRIBE(ClaimBigOfferResponse, Member<&Self::reward>(0));
DESCRIBE(ClaimSkinPackRequest, Member<&Self::productId>(0));
// The field is called giftPack rather than reward, but takes position 0 like the rewards of the
// other claims.
DESCRIBE(ClaimSkinPackResponse, Member<&Self::giftPack>(0));
DESCRIBE(MarkSeenSkinOfferRequest, Member<&Self::seenSkinIds>(0));
DESCRIBE(MarkSeenSkinOfferResponse, Member<&Self::seenSkinIds>(0));

}  // namespace talvenor
