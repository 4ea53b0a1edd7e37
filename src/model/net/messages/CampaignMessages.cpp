#include "model/net/messages/CampaignMessages.h"

#include "engine/describe/Describe.h"
#include "model/items/GiftPack.h"

namespace talvenor {

DESCRIBE(CollectIdleRewardRequest);
DESCRIBE(CollectIdleRewardResponse,
         Member<&Self::reward>(0),
         Member<&Self::elapseSeconds>(1),
         Member<&Self::canAccumulate>(2));
DESCRIBE(CampaignStageBeginRequest, Member<&Self::playerStage>(0));
DESCRIBE(CampaignStageBeginResponse);
DESCRIBE(CampaignStageCompletedRequest,
         Member<&Self::result>(0),
         Member<&Self::ccode>(1),
         Member<&Self::cPoint>(2));
DESCRIBE(CampaignStageCompletedResponse,
         Member<&Self::battleResult>(0),
         Member<&Self::giftPack>(1),
         Member<&Self::newStage>(2),
         Member<&Self::countPlayerServer>(3));
DESCRIBE(TowerBeginRequest, Member<&Self::towerType>(0), Member<&Self::towerLevel>(1));
DESCRIBE(TowerBeginResponse);
DESCRIBE(TowerCompletedRequest, Member<&Self::result>(0), Member<&Self::ccode>(1), Member<&Self::cPoint>(2));
DESCRIBE(TowerCompletedResponse,
         Member<&Self::battleResult>(0),
         Member<&Self::giftPack>(1),
         Member<&Self::nextTower>(2),
         Member<&Self::towerType>(3));
DESCRIBE(CampaignNextChapterRequest);
DESCRIBE(CampaignNextChapterResponse, Member<&Self::newStage>(0));

}  // namespace talvenor
