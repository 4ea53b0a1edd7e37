/*
 * Describes the friend exploration message types, from dispatching on a quest and claiming its
 * reward to opening and fighting a boss, by tying their fields to numbers counted from 0 in each
 * type.
 */
#include "net/messages/FriendExploreMessages.h"

#include "data/SyncPlayerDataReceipt.h"
#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(FriendExploreDispatchRequest, Member<&FriendExploreDispatchRequest::questId>(0),
         Member<&FriendExploreDispatchRequest::friendId>(1));
DESCRIBE(FriendExploreDispatchResponse);
// The collectAll flag takes 0 and pushes questId to 1, while questId is 0 in the dispatch request.
DESCRIBE(FriendExploreClaimRewardRequest, Member<&FriendExploreClaimRewardRequest::collectAll>(0),
         Member<&FriendExploreClaimRewardRequest::questId>(1));
DESCRIBE(FriendExploreClaimRewardResponse, Member<&FriendExploreClaimRewardResponse::reward>(0),
         Member<&FriendExploreClaimRewardResponse::isActiveBoss>(1));
DESCRIBE(FriendExploreOpenBossRequest, Member<&FriendExploreOpenBossRequest::curCount>(0));
DESCRIBE(FriendExploreOpenBossResponse, Member<&FriendExploreOpenBossResponse::isChanged>(0),
         Member<&FriendExploreOpenBossResponse::Receipt>(1));
DESCRIBE(FriendExploreBossStartBattleRequest, Member<&FriendExploreBossStartBattleRequest::bossId>(0));
DESCRIBE(FriendExploreBossStartBattleResponse);
// The boss is at 1 here, behind the damage, but at 0 in the start request. A playerId is described
// too, which the start request does not have.
DESCRIBE(FriendExploreBossBattleCompleteRequest, Member<&FriendExploreBossBattleCompleteRequest::damage>(0),
         Member<&FriendExploreBossBattleCompleteRequest::bossId>(1),
         Member<&FriendExploreBossBattleCompleteRequest::playerId>(2));
DESCRIBE(FriendExploreBossBattleCompleteResponse,
         Member<&FriendExploreBossBattleCompleteResponse::reward>(0));
DESCRIBE(FriendExploreUpdateBossRequest);
DESCRIBE(FriendExploreUpdateBossResponse);

}  // namespace talvenor
