/*
 * Describes the messages of the campaign and the tower: idle rewards, the beginning and end of a
 * battle, and the step to the next chapter. Both battle kinds send a begin request first and a
 * completed request with the result afterwards.
 */
#include "net/messages/CampaignMessages.h"

#include "engine/describe/Describe.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(CollectIdleRewardRequest);
DESCRIBE(CollectIdleRewardResponse, Member<&CollectIdleRewardResponse::reward>(0),
         Member<&CollectIdleRewardResponse::elapseSeconds>(1),
         Member<&CollectIdleRewardResponse::canAccumulate>(2));
DESCRIBE(CampaignStageBeginRequest, Member<&CampaignStageBeginRequest::playerStage>(0));
DESCRIBE(CampaignStageBeginResponse);
DESCRIBE(CampaignStageCompletedRequest, Member<&CampaignStageCompletedRequest::result>(0),
         Member<&CampaignStageCompletedRequest::ccode>(1), Member<&CampaignStageCompletedRequest::cPoint>(2));
DESCRIBE(CampaignStageCompletedResponse, Member<&CampaignStageCompletedResponse::battleResult>(0),
         Member<&CampaignStageCompletedResponse::giftPack>(1),
         Member<&CampaignStageCompletedResponse::newStage>(2),
         Member<&CampaignStageCompletedResponse::countPlayerServer>(3));
DESCRIBE(TowerBeginRequest, Member<&TowerBeginRequest::towerType>(0),
         Member<&TowerBeginRequest::towerLevel>(1));
DESCRIBE(TowerBeginResponse);
// Has the same fields and numbers as CampaignStageCompletedRequest; the tower's type and level are
// sent only in TowerBeginRequest.
DESCRIBE(TowerCompletedRequest, Member<&TowerCompletedRequest::result>(0),
         Member<&TowerCompletedRequest::ccode>(1), Member<&TowerCompletedRequest::cPoint>(2));
// Returns towerType, which the completed request doesn't carry, so the answer itself tells which
// tower nextTower belongs to.
DESCRIBE(TowerCompletedResponse, Member<&TowerCompletedResponse::battleResult>(0),
         Member<&TowerCompletedResponse::giftPack>(1), Member<&TowerCompletedResponse::nextTower>(2),
         Member<&TowerCompletedResponse::towerType>(3));
DESCRIBE(CampaignNextChapterRequest);
// newStage is 0 here, but 2 in CampaignStageCompletedResponse.
DESCRIBE(CampaignNextChapterResponse, Member<&CampaignNextChapterResponse::newStage>(0));

}  // namespace talvenor
