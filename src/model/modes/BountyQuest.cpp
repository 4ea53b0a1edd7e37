/*
 * Decides when a quest's reward can be claimed, and doubles that reward at most once. Both rest on
 * fields that are described for storage: dispatch and claimAt for the first, isBonus for the
 * second.
 */
#include "model/modes/BountyQuest.h"

#include <utility>

#include "engine/describe/Describe.h"
#include "engine/math/Numbers.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(BountyQuest,
         Member<&Self::id>(0, "s"),
         Member<&Self::rarity>(1, "r"),
         Member<&Self::numRarityRequired>(2, "n"),
         Member<&Self::dispatch>(3, "d"),
         Member<&Self::expiredAt>(4, "e"),
         Member<&Self::claimAt>(5, "c"),
         Member<&Self::heroDispatched>(6, "h"),
         Member<&Self::raceRequired>(7, "p"),
         Member<&Self::reward>(8, "i"),
         Member<&Self::questNameId>(9, "q"),
         Member<&Self::isBonus>(10, "b"),
         Member<&Self::startDate>(11, "st"));
DESCRIBE(BountyReward,
         Member<&Self::gem>(0),
         Member<&Self::gold>(1),
         Member<&Self::heroEssence>(2),
         Member<&Self::rareSoulStone>(3));

void BountyQuest::DoubleReward() {
    // Sets the flag and tests its old value in one step. A reward of 30 becomes 60, and a second
    // call leaves it at 60.
    if (std::exchange(isBonus, true)) return;
    for (auto& [item, amount] : reward) amount = SaturatedSum(amount, amount);
}

// The quest is claimable from the very moment of claimAt on.
bool BountyQuest::IsClaimable() const { return dispatch == 1 && claimAt <= UtcTime::Now(); }

}  // namespace talvenor
