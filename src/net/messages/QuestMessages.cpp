#include "net/messages/QuestMessages.h"

#include "engine/describe/Describe.h"
#include "modes/bounty/BountyQuest.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(QuestClaimRewardRequest, Member<&QuestClaimRewardRequest::lineName>(0),
         Member<&QuestClaimRewardRequest::questId>(1));
DESCRIBE(QuestClaimRewardResponse, Member<&QuestClaimRewardResponse::reward>(0));
DESCRIBE(QuestOpenChestRequest, Member<&QuestOpenChestRequest::lineName>(0),
         Member<&QuestOpenChestRequest::chestIndex>(1));
DESCRIBE(QuestOpenChestResponse, Member<&QuestOpenChestResponse::reward>(0));
DESCRIBE(BountyDispatchRequest, Member<&BountyDispatchRequest::dispatchAll>(0),
         Member<&BountyDispatchRequest::autoFill>(1), Member<&BountyDispatchRequest::questId>(2),
         Member<&BountyDispatchRequest::questType>(3), Member<&BountyDispatchRequest::heroesDispatch>(4));
DESCRIBE(BountyDispatchResponse, Member<&BountyDispatchResponse::questsDispatched>(0));
DESCRIBE(BountyCollectRequest, Member<&BountyCollectRequest::collectAll>(0),
         Member<&BountyCollectRequest::questId>(1), Member<&BountyCollectRequest::questType>(2));
DESCRIBE(BountyCollectResponse, Member<&BountyCollectResponse::giftPack>(0),
         Member<&BountyCollectResponse::questIdDone>(1),
         Member<&BountyCollectResponse::bountyLevelChanged>(2));
DESCRIBE(BountyRefreshRequest);
DESCRIBE(BountyRefreshResponse, Member<&BountyRefreshResponse::quests>(0));

}  // namespace talvenor
