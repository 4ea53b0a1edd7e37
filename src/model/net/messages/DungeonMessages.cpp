/*
 * Describes the members of the dungeon messages, each with its number within the message. The
 * members are named by pointer, so renaming one in the header without changing it here doesn't
 * compile. The headers of the model types that the message header only forward declares are
 * included here.
 */
#include "model/net/messages/DungeonMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/items/GiftPack.h"
#include "model/items/PFItemRune.h"
#include "model/modes/DungeonMode.h"

namespace talvenor {

DESCRIBE(DungeonChooseNodeRequest, Member<&Self::node>(0));
DESCRIBE(DungeonChooseNodeResponse, Member<&Self::isCompleted>(0), Member<&Self::enemyHeroes>(1));
DESCRIBE(DungeonCompletedNodeRequest,
         Member<&Self::heroesStatus>(0),
         Member<&Self::idxItem>(1),
         Member<&Self::result>(2),
         Member<&Self::enemiesStatus>(3),
         Member<&Self::pathChosen>(4));
// The numbers belong to this message alone: nextNode is 2 here but 0 in the answers to the elixir
// and to the hard mode.
DESCRIBE(DungeonCompletedNodeResponse,
         Member<&Self::giftPack>(0),
         Member<&Self::runesToChoose>(1),
         Member<&Self::nextNode>(2),
         Member<&Self::path>(3),
         Member<&Self::chestEndFloor>(4),
         Member<&Self::heroChosenResurrect>(5),
         Member<&Self::isResurrect>(6));
DESCRIBE(DungeonUseElixirRequest);
DESCRIBE(DungeonUseElixirResponse, Member<&Self::nextNode>(0));
DESCRIBE(DungeonClaimRewardRequest);
DESCRIBE(DungeonClaimRewardResponse, Member<&Self::giftPack>(0), Member<&Self::finishedDungeon>(1));
DESCRIBE(DungeonBuyItemRequest, Member<&Self::idx>(0));
DESCRIBE(DungeonBuyItemResponse, Member<&Self::giftPack>(0));
DESCRIBE(DungeonStartBattleRequest);
DESCRIBE(DungeonStartBattleResponse);
DESCRIBE(DungeonChooseHardModeRequest);
DESCRIBE(DungeonChooseHardModeResponse, Member<&Self::nextNode>(0));

}  // namespace talvenor
