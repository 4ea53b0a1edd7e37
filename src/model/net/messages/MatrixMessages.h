/*
 * Declares the messages of a Matrix stage: starting or resuming it, fighting battles on its tiles,
 * tapping tiles, using and discarding items, and finishing it. Requests refer to tiles and items
 * by plain indexes, and several responses answer with the indexes and tile kinds that changed.
 * Floors, gifts, claimed rewards and hero states travel as shared pointers to types that are only
 * declared here.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"
#include "model/modes/EMatrixTile.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// These types appear below only inside shared_ptr, which accepts an incomplete type; a user of the
// pointed-to data includes their headers.
struct BattleHeroInfo;
struct GiftPack;
struct MatrixClaimedReward;
struct MatrixFloor;
struct MatrixTileInfo;

// The codes run without a gap from 160 to 169 for MATRIX_MARK_AS_READ, so a name added anywhere
// but at the end renumbers the rest.
COMMANDS(Matrix, MATRIX_INIT_STAGE = 160, MATRIX_FINISH_STAGE, MATRIX_START_BATTLE, MATRIX_COMPLETED_BATTLE,
         MATRIX_INTERACT_TILE, MATRIX_USE_ITEM, MATRIX_DISCARD_ITEM, MATRIX_UPDATE_TILE_INFO,
         MATRIX_UPDATE_GATE_OPEN, MATRIX_MARK_AS_READ)

struct MatrixInitStageRequest : Request<NetAPICommand::MATRIX_INIT_STAGE, struct MatrixInitStageResponse> {
    int stage = 0;

    // Stages count from 1 here, so the default 0 fails.
    bool IsValid() const { return stage > 0; }
};
struct MatrixInitStageResponse : Response<MatrixInitStageRequest> {
    bool initFromStart = false;  // false: the saved run goes on
    // The pointer starts out null and stays so until a floor is filled in.
    std::shared_ptr<MatrixFloor> data;
};

struct MatrixFinishStageRequest
    : Request<NetAPICommand::MATRIX_FINISH_STAGE, struct MatrixFinishStageResponse> {
    int stage = 0;
};
struct MatrixFinishStageResponse : Response<MatrixFinishStageRequest> {};

struct MatrixStartBattleRequest
    : Request<NetAPICommand::MATRIX_START_BATTLE, struct MatrixStartBattleResponse> {
    int tileIndex = 0;
};
struct MatrixStartBattleResponse : Response<MatrixStartBattleRequest> {};

struct MatrixCompletedBattleRequest
    : Request<NetAPICommand::MATRIX_COMPLETED_BATTLE, struct MatrixCompletedBattleResponse> {
    // The braces value-initialise the result, so it is never indeterminate in a new request.
    BattleResult result{};
    List<std::shared_ptr<BattleHeroInfo>> playerHeroesStatus, enemyHeroesStatus;
    int tileIndex = 0;
};
struct MatrixCompletedBattleResponse : Response<MatrixCompletedBattleRequest> {
    int tileIndex = 0;
};

struct MatrixInteractTileRequest
    : Request<NetAPICommand::MATRIX_INTERACT_TILE, struct MatrixInteractTileResponse> {
    int tileIndex = 0;
    Text customData;  // data that this kind of tile needs
};
struct MatrixInteractTileResponse : Response<MatrixInteractTileRequest> {
    // Value-initialised for the same reason as the result of a battle: without the braces it could
    // hold an indeterminate value.
    EMatrixTile eTile{};  // what the tile was before the tap, such as a chest
    int tileIndex = 0, nextFloor = 0;
    int slotToAddItem = 0;  // the slot for a collected item
    std::shared_ptr<GiftPack> giftPack;
    List<std::shared_ptr<MatrixClaimedReward>> listClaimedReward;
    // A value of 0.25 under key 3 means that a quarter of stage 3 is done.
    Map<int, float> stageProgression;  // 0 to 1 by stage
    int newRuneId = 0;
    std::shared_ptr<MatrixFloor> nextFloorData;
    Text customData;
};

struct MatrixUseItemRequest : Request<NetAPICommand::MATRIX_USE_ITEM, struct MatrixUseItemResponse> {
    int itemIdx = 0;
    Text customData;
};
struct MatrixUseItemResponse : Response<MatrixUseItemRequest> {
    int itemIndexToRemove = 0;
    EMatrixTile eTile{};
    int itemIndexCombined = 0;
};

struct MatrixDiscardItemRequest
    : Request<NetAPICommand::MATRIX_DISCARD_ITEM, struct MatrixDiscardItemResponse> {
    int itemIdx = 0;
};
struct MatrixDiscardItemResponse : Response<MatrixDiscardItemRequest> {
    int itemIndexToRemove = 0;
};

struct MatrixUpdateTileInfoRequest
    : Request<NetAPICommand::MATRIX_UPDATE_TILE_INFO, struct MatrixUpdateTileInfoResponse> {
    Map<int, std::shared_ptr<MatrixTileInfo>> tileInfo;
    float hpStatus = 0;
    List<Text> listHeroesDied;
    int tileEnemyDied = 0;
    // These are shares, not points: 0.5 stands for half of a hero's HP.
    Map<Text, float> listHeroesSetupHP;  // share of their HP by instance id
};
struct MatrixUpdateTileInfoResponse : Response<MatrixUpdateTileInfoRequest> {};

struct MatrixUpdateGateOpenRequest
    : Request<NetAPICommand::MATRIX_UPDATE_GATE_OPEN, struct MatrixUpdateGateOpenResponse> {};
struct MatrixUpdateGateOpenResponse : Response<MatrixUpdateGateOpenRequest> {};

struct MatrixMarkAsReadRequest
    : Request<NetAPICommand::MATRIX_MARK_AS_READ, struct MatrixMarkAsReadResponse> {
    int matrixStage = 0;
};
struct MatrixMarkAsReadResponse : Response<MatrixMarkAsReadRequest> {};

}  // namespace talvenor
