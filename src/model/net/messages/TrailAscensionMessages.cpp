#include "model/net/messages/TrailAscensionMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/items/CustomItemReward.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(TrailAscensionStartBattleRequest, Member<&Self::floor>(0), Member<&Self::isHelp>(1));
DESCRIBE(TrailAscensionStartBattleResponse);
DESCRIBE(TrailAscensionCompletedBattleRequest,
         Member<&Self::result>(0),
         Member<&Self::floor>(1),
         Member<&Self::completedQuest>(2),
         Member<&Self::logInfo>(3),
         Member<&Self::playerBeHelp>(4));
DESCRIBE(TrailAscensionCompletedBattleResponse,
         Member<&Self::listQuestCompleted>(0),
         Member<&Self::isRefund>(1));
DESCRIBE(TrailAscensionClaimFloorRewardRequest, Member<&Self::floor>(0), Member<&Self::typeReward>(1));
DESCRIBE(TrailAscensionClaimFloorRewardResponse, Member<&Self::giftPack>(0));
DESCRIBE(TrailAscensionClaimUltiRewardRequest);
DESCRIBE(TrailAscensionClaimUltiRewardResponse,
         Member<&Self::giftPack>(0),
         Member<&Self::listUltiRewardsClaimed>(1));
DESCRIBE(TrailAscensionUpdateItemRewardRequest, Member<&Self::choiceItems>(0));
DESCRIBE(TrailAscensionUpdateItemRewardResponse);
DESCRIBE(TrailAscensionSendHelpRequest, Member<&Self::floor>(0));
DESCRIBE(TrailAscensionSendHelpResponse);

}  // namespace talvenor
