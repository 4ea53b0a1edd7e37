#include "net/messages/MercenaryMessages.h"

#include "data/SyncPlayerDataReceipt.h"
#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(FriendGetShareHeroesRequest);
DESCRIBE(FriendGetShareHeroesResponse, Member<&FriendGetShareHeroesResponse::Receipts>(0));
DESCRIBE(FriendRentMercenaryRequest, Member<&FriendRentMercenaryRequest::owner>(0),
         Member<&FriendRentMercenaryRequest::heroItemId>(1));
DESCRIBE(FriendRentMercenaryResponse);
DESCRIBE(FriendApproveLoanMercenaryRequest, Member<&FriendApproveLoanMercenaryRequest::applicants>(0),
         Member<&FriendApproveLoanMercenaryRequest::heroItemIds>(1),
         Member<&FriendApproveLoanMercenaryRequest::isApprove>(2));
DESCRIBE(FriendApproveLoanMercenaryResponse);
DESCRIBE(FriendRevokeRentMercenaryRequest, Member<&FriendRevokeRentMercenaryRequest::owner>(0),
         Member<&FriendRevokeRentMercenaryRequest::heroItemId>(1));
DESCRIBE(FriendRevokeRentMercenaryResponse);
DESCRIBE(FriendReturnMercenaryRequest, Member<&FriendReturnMercenaryRequest::owner>(0),
         Member<&FriendReturnMercenaryRequest::heroItemId>(1));
DESCRIBE(FriendReturnMercenaryResponse);

}  // namespace talvenor
