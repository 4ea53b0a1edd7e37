#include "modes/bounty/BountyQuest.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(BountyQuest, Member<&BountyQuest::id>(0, "s"), Member<&BountyQuest::rarity>(1, "r"),
         Member<&BountyQuest::numRarityRequired>(2, "n"), Member<&BountyQuest::dispatch>(3, "d"),
         Member<&BountyQuest::expiredAt>(4, "e"), Member<&BountyQuest::claimAt>(5, "c"),
         Member<&BountyQuest::heroDispatched>(6, "h"), Member<&BountyQuest::raceRequired>(7, "p"),
         Member<&BountyQuest::reward>(8, "i"), Member<&BountyQuest::questNameId>(9, "q"),
         Member<&BountyQuest::isBonus>(10, "b"), Member<&BountyQuest::startDate>(11, "st"));
DESCRIBE(BountyReward, Member<&BountyReward::gem>(0), Member<&BountyReward::gold>(1),
         Member<&BountyReward::heroEssence>(2), Member<&BountyReward::rareSoulStone>(3));

}  // namespace talvenor
