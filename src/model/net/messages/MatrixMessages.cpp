/*
 * Gives the fields of the Matrix messages their positions. A position is tied to a member pointer,
 * so moving a field within its struct in the header does not change it, while editing a number
 * here does. The included model headers supply the full types that the message header only
 * declares in advance.
 */
#include "model/net/messages/MatrixMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/GiftPack.h"
#include "model/modes/MatrixMode.h"

namespace talvenor {

DESCRIBE(MatrixInitStageRequest, Member<&Self::stage>(0));
DESCRIBE(MatrixInitStageResponse, Member<&Self::initFromStart>(0), Member<&Self::data>(1));
DESCRIBE(MatrixFinishStageRequest, Member<&Self::stage>(0));
DESCRIBE(MatrixFinishStageResponse);
DESCRIBE(MatrixStartBattleRequest, Member<&Self::tileIndex>(0));
DESCRIBE(MatrixStartBattleResponse);
// The two hero lists have the same type, so exchanging positions 1 and 2 would still compile and
// would swap the player's side with the enemy's.
DESCRIBE(MatrixCompletedBattleRequest,
         Member<&Self::result>(0),
         Member<&Self::playerHeroesStatus>(1),
         Member<&Self::enemyHeroesStatus>(2),
         Member<&Self::tileIndex>(3));
DESCRIBE(MatrixCompletedBattleResponse, Member<&Self::tileIndex>(0));
DESCRIBE(MatrixInteractTileRequest, Member<&Self::tileIndex>(0), Member<&Self::customData>(1));
// Positions run from 0 to 9 without a gap. The int fields tileIndex, nextFloor, slotToAddItem and
// newRuneId could be mixed up without a compile error.
DESCRIBE(MatrixInteractTileResponse,
         Member<&Self::eTile>(0),
         Member<&Self::tileIndex>(1),
         Member<&Self::nextFloor>(2),
         Member<&Self::slotToAddItem>(3),
         Member<&Self::giftPack>(4),
         Member<&Self::listClaimedReward>(5),
         Member<&Self::stageProgression>(6),
         Member<&Self::newRuneId>(7),
         Member<&Self::nextFloorData>(8),
         Member<&Self::customData>(9));
DESCRIBE(MatrixUseItemRequest, Member<&Self::itemIdx>(0), Member<&Self::customData>(1));
DESCRIBE(MatrixUseItemResponse,
         Member<&Self::itemIndexToRemove>(0),
         Member<&Self::eTile>(1),
         Member<&Self::itemIndexCombined>(2));
DESCRIBE(MatrixDiscardItemRequest, Member<&Self::itemIdx>(0));
DESCRIBE(MatrixDiscardItemResponse, Member<&Self::itemIndexToRemove>(0));
DESCRIBE(MatrixUpdateTileInfoRequest,
         Member<&Self::tileInfo>(0),
         Member<&Self::hpStatus>(1),
         Member<&Self::listHeroesDied>(2),
         Member<&Self::tileEnemyDied>(3),
         Member<&Self::listHeroesSetupHP>(4));
DESCRIBE(MatrixUpdateTileInfoResponse);
// There is nothing to list, because the struct adds no fields to its command.
DESCRIBE(MatrixUpdateGateOpenRequest);
DESCRIBE(MatrixUpdateGateOpenResponse);
DESCRIBE(MatrixMarkAsReadRequest, Member<&Self::matrixStage>(0));
DESCRIBE(MatrixMarkAsReadResponse);

}  // namespace talvenor
