#include "model/net/messages/StoreMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"
#include "model/shop/ShopStores.h"

namespace talvenor {

DESCRIBE(BuyShopDailyDealRequest, Member<&Self::idx>(0));
DESCRIBE(BuyShopDailyDealResponse, Member<&Self::giftPack>(0));
DESCRIBE(RefreshShopDailyDealRequest);
DESCRIBE(RefreshShopDailyDealResponse, Member<&Self::listItem>(0), Member<&Self::timeRefresh>(1));
DESCRIBE(BuyShopBarrackRequest, Member<&Self::idx>(0));
DESCRIBE(BuyShopBarrackResponse, Member<&Self::giftPack>(0));
DESCRIBE(RefreshShopBarrackRequest);
DESCRIBE(RefreshShopBarrackResponse, Member<&Self::listItem>(0), Member<&Self::timeRefresh>(1));
DESCRIBE(BuyShopTournamentRequest, Member<&Self::idx>(0));
DESCRIBE(BuyShopTournamentResponse, Member<&Self::giftPack>(0));
DESCRIBE(RefreshShopTournamentRequest);
DESCRIBE(RefreshShopTournamentResponse, Member<&Self::listItem>(0), Member<&Self::timeRefresh>(1));
DESCRIBE(BuyShopChallengerRequest, Member<&Self::idx>(0));
DESCRIBE(BuyShopChallengerResponse, Member<&Self::giftPack>(0));
DESCRIBE(RefreshShopChallengerRequest);
DESCRIBE(RefreshShopChallengerResponse, Member<&Self::listItem>(0), Member<&Self::timeRefresh>(1));
DESCRIBE(BuyShopClanRequest, Member<&Self::idx>(0));
DESCRIBE(BuyShopClanResponse, Member<&Self::giftPack>(0));
DESCRIBE(RefreshShopClanRequest);
DESCRIBE(RefreshShopClanResponse, Member<&Self::listItem>(0), Member<&Self::timeRefresh>(1));

}  // namespace talvenor
