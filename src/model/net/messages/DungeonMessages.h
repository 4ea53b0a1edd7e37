/*
 * Declares the requests that take a player through a dungeon, each paired with its response. A
 * step starts with the choice of a node, and its outcome is reported with the state of both sides.
 * Three responses carry a nextNode: those to a completed node, to an elixir and to the hard mode.
 * Rewards come back as a GiftPack.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct BattleHeroInfo;
struct GiftPack;
struct PFDungeonNode;
struct PFItemRune;

// The numbers count up from 140, so DUNGEON_BUY_ITEM_STORE is 144 and DUNGEON_CHOOSE_HARD_MODE is
// 146. Add a new name at the end to keep the others.
COMMANDS(Dungeon, DUNGEON_CHOOSE_NODE = 140, DUNGEON_COMPLETED_NODE, DUNGEON_USE_ELIXIR, DUNGEON_CLAIM_REWARD,
         DUNGEON_BUY_ITEM_STORE, DUNGEON_START_BATTLE, DUNGEON_CHOOSE_HARD_MODE)

struct DungeonChooseNodeRequest
    : Request<NetAPICommand::DUNGEON_CHOOSE_NODE, struct DungeonChooseNodeResponse> {
    int node = 0;  // 0: left, 1: right

    // The default 0 is a real choice, so a request with node left unset passes as left.
    bool IsValid() const { return node == 0 || node == 1; }
};
struct DungeonChooseNodeResponse : Response<DungeonChooseNodeRequest> {
    bool isCompleted = false;
    List<std::shared_ptr<BattleHeroInfo>> enemyHeroes;
};

/// Reports what the player did at a step, such as a fight or a choice.
struct DungeonCompletedNodeRequest
    : Request<NetAPICommand::DUNGEON_COMPLETED_NODE, struct DungeonCompletedNodeResponse> {
    List<std::shared_ptr<BattleHeroInfo>> heroesStatus;
    int idxItem = 0;  // the rune or recruit chosen
    BattleResult result{};
    List<std::shared_ptr<BattleHeroInfo>> enemiesStatus;
    // The meaning of 1 depends on where the player stands, so this can't be read without knowing
    // the current node.
    int pathChosen = 0;  // 0: left, 1: right; between floors: 1 for the hard mode
};
struct DungeonCompletedNodeResponse : Response<DungeonCompletedNodeRequest> {
    std::shared_ptr<GiftPack> giftPack;
    List<std::shared_ptr<PFItemRune>> runesToChoose;
    std::shared_ptr<PFDungeonNode> nextNode;
    List<int> path;
    bool chestEndFloor = false;
    // Read this before isResurrect: if nobody was chosen, there is no hero that the flag could
    // speak of.
    Text heroChosenResurrect;  // instance id; empty: nobody
    bool isResurrect = false;  // this hero was dead
};

struct DungeonUseElixirRequest : Request<NetAPICommand::DUNGEON_USE_ELIXIR, struct DungeonUseElixirResponse> {
};
struct DungeonUseElixirResponse : Response<DungeonUseElixirRequest> {
    std::shared_ptr<PFDungeonNode> nextNode;
};

struct DungeonClaimRewardRequest
    : Request<NetAPICommand::DUNGEON_CLAIM_REWARD, struct DungeonClaimRewardResponse> {};
struct DungeonClaimRewardResponse : Response<DungeonClaimRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
    bool finishedDungeon = false;
};

struct DungeonBuyItemRequest : Request<NetAPICommand::DUNGEON_BUY_ITEM_STORE, struct DungeonBuyItemResponse> {
    int idx = 0;
};
struct DungeonBuyItemResponse : Response<DungeonBuyItemRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct DungeonStartBattleRequest
    : Request<NetAPICommand::DUNGEON_START_BATTLE, struct DungeonStartBattleResponse> {};
struct DungeonStartBattleResponse : Response<DungeonStartBattleRequest> {};

struct DungeonChooseHardModeRequest
    : Request<NetAPICommand::DUNGEON_CHOOSE_HARD_MODE, struct DungeonChooseHardModeResponse> {};
struct DungeonChooseHardModeResponse : Response<DungeonChooseHardModeRequest> {
    std::shared_ptr<PFDungeonNode> nextNode;
};

}  // namespace talvenor
