#include "net/messages/TrailAscensionMessages.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "items/CustomItemReward.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(TrailAscensionStartBattleRequest, Member<&TrailAscensionStartBattleRequest::floor>(0),
         Member<&TrailAscensionStartBattleRequest::isHelp>(1));
DESCRIBE(TrailAscensionStartBattleResponse);
DESCRIBE(TrailAscensionCompletedBattleRequest, Member<&TrailAscensionCompletedBattleRequest::result>(0),
         Member<&TrailAscensionCompletedBattleRequest::floor>(1),
         Member<&TrailAscensionCompletedBattleRequest::completedQuest>(2),
         Member<&TrailAscensionCompletedBattleRequest::logInfo>(3),
         Member<&TrailAscensionCompletedBattleRequest::playerBeHelp>(4));
DESCRIBE(TrailAscensionCompletedBattleResponse,
         Member<&TrailAscensionCompletedBattleResponse::listQuestCompleted>(0),
         Member<&TrailAscensionCompletedBattleResponse::isRefund>(1));
DESCRIBE(TrailAscensionClaimFloorRewardRequest, Member<&TrailAscensionClaimFloorRewardRequest::floor>(0),
         Member<&TrailAscensionClaimFloorRewardRequest::typeReward>(1));
DESCRIBE(TrailAscensionClaimFloorRewardResponse,
         Member<&TrailAscensionClaimFloorRewardResponse::giftPack>(0));
DESCRIBE(TrailAscensionClaimUltiRewardRequest);
DESCRIBE(TrailAscensionClaimUltiRewardResponse, Member<&TrailAscensionClaimUltiRewardResponse::giftPack>(0),
         Member<&TrailAscensionClaimUltiRewardResponse::listUltiRewardsClaimed>(1));
DESCRIBE(TrailAscensionUpdateItemRewardRequest,
         Member<&TrailAscensionUpdateItemRewardRequest::choiceItems>(0));
DESCRIBE(TrailAscensionUpdateItemRewardResponse);
DESCRIBE(TrailAscensionSendHelpRequest, Member<&TrailAscensionSendHelpRequest::floor>(0));
DESCRIBE(TrailAscensionSendHelpResponse);

}  // namespace talvenor
