#include "net/messages/StoreMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"
#include "shop/ShopStores.h"

namespace talvenor {

DESCRIBE(BuyShopDailyDealRequest, Member<&BuyShopDailyDealRequest::idx>(0));
DESCRIBE(BuyShopDailyDealResponse, Member<&BuyShopDailyDealResponse::giftPack>(0));
DESCRIBE(RefreshShopDailyDealRequest);
DESCRIBE(RefreshShopDailyDealResponse, Member<&RefreshShopDailyDealResponse::listItem>(0),
         Member<&RefreshShopDailyDealResponse::timeRefresh>(1));
DESCRIBE(BuyShopBarrackRequest, Member<&BuyShopBarrackRequest::idx>(0));
DESCRIBE(BuyShopBarrackResponse, Member<&BuyShopBarrackResponse::giftPack>(0));
DESCRIBE(RefreshShopBarrackRequest);
DESCRIBE(RefreshShopBarrackResponse, Member<&RefreshShopBarrackResponse::listItem>(0),
         Member<&RefreshShopBarrackResponse::timeRefresh>(1));
DESCRIBE(BuyShopTournamentRequest, Member<&BuyShopTournamentRequest::idx>(0));
DESCRIBE(BuyShopTournamentResponse, Member<&BuyShopTournamentResponse::giftPack>(0));
DESCRIBE(RefreshShopTournamentRequest);
DESCRIBE(RefreshShopTournamentResponse, Member<&RefreshShopTournamentResponse::listItem>(0),
         Member<&RefreshShopTournamentResponse::timeRefresh>(1));
DESCRIBE(BuyShopChallengerRequest, Member<&BuyShopChallengerRequest::idx>(0));
DESCRIBE(BuyShopChallengerResponse, Member<&BuyShopChallengerResponse::giftPack>(0));
DESCRIBE(RefreshShopChallengerRequest);
DESCRIBE(RefreshShopChallengerResponse, Member<&RefreshShopChallengerResponse::listItem>(0),
         Member<&RefreshShopChallengerResponse::timeRefresh>(1));
DESCRIBE(BuyShopClanRequest, Member<&BuyShopClanRequest::idx>(0));
DESCRIBE(BuyShopClanResponse, Member<&BuyShopClanResponse::giftPack>(0));
DESCRIBE(RefreshShopClanRequest);
DESCRIBE(RefreshShopClanResponse, Member<&RefreshShopClanResponse::listItem>(0),
         Member<&RefreshShopClanResponse::timeRefresh>(1));

}  // namespace talvenor
