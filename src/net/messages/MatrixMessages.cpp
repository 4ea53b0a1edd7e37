#include "net/messages/MatrixMessages.h"

#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/matrix/MatrixMode.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(MatrixInitStageRequest, Member<&MatrixInitStageRequest::stage>(0));
DESCRIBE(MatrixInitStageResponse, Member<&MatrixInitStageResponse::initFromStart>(0),
         Member<&MatrixInitStageResponse::data>(1));
DESCRIBE(MatrixFinishStageRequest, Member<&MatrixFinishStageRequest::stage>(0));
DESCRIBE(MatrixFinishStageResponse);
DESCRIBE(MatrixStartBattleRequest, Member<&MatrixStartBattleRequest::tileIndex>(0));
DESCRIBE(MatrixStartBattleResponse);
DESCRIBE(MatrixCompletedBattleRequest, Member<&MatrixCompletedBattleRequest::result>(0),
         Member<&MatrixCompletedBattleRequest::playerHeroesStatus>(1),
         Member<&MatrixCompletedBattleRequest::enemyHeroesStatus>(2),
         Member<&MatrixCompletedBattleRequest::tileIndex>(3));
DESCRIBE(MatrixCompletedBattleResponse, Member<&MatrixCompletedBattleResponse::tileIndex>(0));
DESCRIBE(MatrixInteractTileRequest, Member<&MatrixInteractTileRequest::tileIndex>(0),
         Member<&MatrixInteractTileRequest::customData>(1));
DESCRIBE(MatrixInteractTileResponse, Member<&MatrixInteractTileResponse::eTile>(0),
         Member<&MatrixInteractTileResponse::tileIndex>(1), Member<&MatrixInteractTileResponse::nextFloor>(2),
         Member<&MatrixInteractTileResponse::slotToAddItem>(3),
         Member<&MatrixInteractTileResponse::giftPack>(4),
         Member<&MatrixInteractTileResponse::listClaimedReward>(5),
         Member<&MatrixInteractTileResponse::stageProgression>(6),
         Member<&MatrixInteractTileResponse::newRuneId>(7),
         Member<&MatrixInteractTileResponse::nextFloorData>(8),
         Member<&MatrixInteractTileResponse::customData>(9));
DESCRIBE(MatrixUseItemRequest, Member<&MatrixUseItemRequest::itemIdx>(0),
         Member<&MatrixUseItemRequest::customData>(1));
DESCRIBE(MatrixUseItemResponse, Member<&MatrixUseItemResponse::itemIndexToRemove>(0),
         Member<&MatrixUseItemResponse::eTile>(1), Member<&MatrixUseItemResponse::itemIndexCombined>(2));
DESCRIBE(MatrixDiscardItemRequest, Member<&MatrixDiscardItemRequest::itemIdx>(0));
DESCRIBE(MatrixDiscardItemResponse, Member<&MatrixDiscardItemResponse::itemIndexToRemove>(0));
DESCRIBE(MatrixUpdateTileInfoRequest, Member<&MatrixUpdateTileInfoRequest::tileInfo>(0),
         Member<&MatrixUpdateTileInfoRequest::hpStatus>(1),
         Member<&MatrixUpdateTileInfoRequest::listHeroesDied>(2),
         Member<&MatrixUpdateTileInfoRequest::tileEnemyDied>(3),
         Member<&MatrixUpdateTileInfoRequest::listHeroesSetupHP>(4));
DESCRIBE(MatrixUpdateTileInfoResponse);
DESCRIBE(MatrixUpdateGateOpenRequest);
DESCRIBE(MatrixUpdateGateOpenResponse);
DESCRIBE(MatrixMarkAsReadRequest, Member<&MatrixMarkAsReadRequest::matrixStage>(0));
DESCRIBE(MatrixMarkAsReadResponse);

}  // namespace talvenor
