/*
 * Describes the dungeon message types by tying their fields to numbers counted from 0 in each
 * type. The requests cover choosing, fighting and completing a node, along with elixirs, rewards,
 * purchases and hard mode.
 */
#include "net/messages/DungeonMessages.h"

#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "items/PFItemRune.h"
#include "modes/dungeon/DungeonMode.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(DungeonChooseNodeRequest, Member<&DungeonChooseNodeRequest::node>(0));
DESCRIBE(DungeonChooseNodeResponse, Member<&DungeonChooseNodeResponse::isCompleted>(0),
         Member<&DungeonChooseNodeResponse::enemyHeroes>(1));
// The two status lists are not adjacent: heroesStatus is 0 and enemiesStatus is 3, with the item
// index and the result between them.
DESCRIBE(DungeonCompletedNodeRequest, Member<&DungeonCompletedNodeRequest::heroesStatus>(0),
         Member<&DungeonCompletedNodeRequest::idxItem>(1), Member<&DungeonCompletedNodeRequest::result>(2),
         Member<&DungeonCompletedNodeRequest::enemiesStatus>(3),
         Member<&DungeonCompletedNodeRequest::pathChosen>(4));
// The nextNode entry is 2 here but 0 in the elixir and hard mode responses, where it stands alone.
// Code that handles all three must go by type, not by number.
DESCRIBE(DungeonCompletedNodeResponse, Member<&DungeonCompletedNodeResponse::giftPack>(0),
         Member<&DungeonCompletedNodeResponse::runesToChoose>(1),
         Member<&DungeonCompletedNodeResponse::nextNode>(2), Member<&DungeonCompletedNodeResponse::path>(3),
         Member<&DungeonCompletedNodeResponse::chestEndFloor>(4),
         Member<&DungeonCompletedNodeResponse::heroChosenResurrect>(5),
         Member<&DungeonCompletedNodeResponse::isResurrect>(6));
DESCRIBE(DungeonUseElixirRequest);
DESCRIBE(DungeonUseElixirResponse, Member<&DungeonUseElixirResponse::nextNode>(0));
DESCRIBE(DungeonClaimRewardRequest);
DESCRIBE(DungeonClaimRewardResponse, Member<&DungeonClaimRewardResponse::giftPack>(0),
         Member<&DungeonClaimRewardResponse::finishedDungeon>(1));
// The index is called idx here and idxItem in the node completion request.
DESCRIBE(DungeonBuyItemRequest, Member<&DungeonBuyItemRequest::idx>(0));
DESCRIBE(DungeonBuyItemResponse, Member<&DungeonBuyItemResponse::giftPack>(0));
DESCRIBE(DungeonStartBattleRequest);
DESCRIBE(DungeonStartBattleResponse);
DESCRIBE(DungeonChooseHardModeRequest);
DESCRIBE(DungeonChooseHardModeResponse, Member<&DungeonChooseHardModeResponse::nextNode>(0));

}  // namespace talvenor
