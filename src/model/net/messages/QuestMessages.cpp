/*
 * Gives the fields of the quest and bounty messages their positions. A bounty request puts its
 * flags first and the quest it concerns after them.
 */
#include "model/net/messages/QuestMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"
#include "model/modes/BountyQuest.h"

namespace talvenor {

DESCRIBE(QuestClaimRewardRequest, Member<&Self::lineName>(0), Member<&Self::questId>(1));
DESCRIBE(QuestClaimRewardResponse, Member<&Self::reward>(0));
DESCRIBE(QuestOpenChestRequest, Member<&Self::lineName>(0), Member<&Self::chestIndex>(1));
DESCRIBE(QuestOpenChestResponse, Member<&Self::reward>(0));
// questId has position 2 and questType 3, one later than in BountyCollectRequest, because autoFill
// comes before them here.
DESCRIBE(BountyDispatchRequest,
         Member<&Self::dispatchAll>(0),
         Member<&Self::autoFill>(1),
         Member<&Self::questId>(2),
         Member<&Self::questType>(3),
         Member<&Self::heroesDispatch>(4));
DESCRIBE(BountyDispatchResponse, Member<&Self::questsDispatched>(0));
DESCRIBE(BountyCollectRequest,
         Member<&Self::collectAll>(0),
         Member<&Self::questId>(1),
         Member<&Self::questType>(2));
// giftPack is a single field beside the list questIdDone, so one pack answers for however many
// quests are listed.
DESCRIBE(BountyCollectResponse,
         Member<&Self::giftPack>(0),
         Member<&Self::questIdDone>(1),
         Member<&Self::bountyLevelChanged>(2));
DESCRIBE(BountyRefreshRequest);
DESCRIBE(BountyRefreshResponse, Member<&Self::quests>(0));

}  // namespace talvenor
