/*
 * Describes the members of the friend explore messages, each with its number within the message.
 * Dispatch and the update of the boss have empty answers. The headers for the gift pack and the
 * receipt, which the message header only forward declares, are included here.
 */
#include "model/net/messages/FriendExploreMessages.h"

#include "engine/describe/Describe.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(FriendExploreDispatchRequest, Member<&Self::questId>(0), Member<&Self::friendId>(1));
DESCRIBE(FriendExploreDispatchResponse);
DESCRIBE(FriendExploreClaimRewardRequest, Member<&Self::collectAll>(0), Member<&Self::questId>(1));
DESCRIBE(FriendExploreClaimRewardResponse, Member<&Self::reward>(0), Member<&Self::isActiveBoss>(1));
DESCRIBE(FriendExploreOpenBossRequest, Member<&Self::curCount>(0));
// Both members are listed, whether or not there was a change, so a reader has to look at
// isChanged.
DESCRIBE(FriendExploreOpenBossResponse, Member<&Self::isChanged>(0), Member<&Self::Receipt>(1));
DESCRIBE(FriendExploreBossStartBattleRequest, Member<&Self::bossId>(0));
DESCRIBE(FriendExploreBossStartBattleResponse);
DESCRIBE(FriendExploreBossBattleCompleteRequest,
         Member<&Self::damage>(0),
         Member<&Self::bossId>(1),
         Member<&Self::playerId>(2));
DESCRIBE(FriendExploreBossBattleCompleteResponse, Member<&Self::reward>(0));
DESCRIBE(FriendExploreUpdateBossRequest);
DESCRIBE(FriendExploreUpdateBossResponse);

}  // namespace talvenor
