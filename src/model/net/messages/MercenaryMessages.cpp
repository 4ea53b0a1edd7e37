/*
 * Gives the fields of the mercenary messages their positions. Renting, revoking and returning use
 * the same layout, with owner at 0 and heroItemId at 1.
 */
#include "model/net/messages/MercenaryMessages.h"

#include "engine/describe/Describe.h"
#include "model/data/SyncPlayerDataReceipt.h"

namespace talvenor {

DESCRIBE(FriendGetShareHeroesRequest);
DESCRIBE(FriendGetShareHeroesResponse, Member<&Self::Receipts>(0));
DESCRIBE(FriendRentMercenaryRequest, Member<&Self::owner>(0), Member<&Self::heroItemId>(1));
DESCRIBE(FriendRentMercenaryResponse);
// applicants and heroItemIds are both lists of Text, so swapping their positions would compile
// unnoticed.
DESCRIBE(FriendApproveLoanMercenaryRequest,
         Member<&Self::applicants>(0),
         Member<&Self::heroItemIds>(1),
         Member<&Self::isApprove>(2));
DESCRIBE(FriendApproveLoanMercenaryResponse);
DESCRIBE(FriendRevokeRentMercenaryRequest, Member<&Self::owner>(0), Member<&Self::heroItemId>(1));
DESCRIBE(FriendRevokeRentMercenaryResponse);
DESCRIBE(FriendReturnMercenaryRequest, Member<&Self::owner>(0), Member<&Self::heroItemId>(1));
DESCRIBE(FriendReturnMercenaryResponse);

}  // namespace talvenor
