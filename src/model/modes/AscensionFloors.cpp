/*
 * Describes the rows for ascension floors, with one-letter names for most members. A floor holds a
 * list of rewards, and each reward may carry a condition, whose parts are described first.
 */
#include "model/modes/AscensionFloors.h"

#include "model/config/Columns.h"

namespace talvenor {

DESCRIBE(ERaceConditionData, Member<&Self::raceType>("t"), Member<&Self::quantity>("q"));
DESCRIBE(EClassConditionData, Member<&Self::classes>("c"));
DESCRIBE(HaveHeroConditionData, Member<&Self::heroes>("h"));
// Takes no separate names, so the member names themselves matter here, unlike the short names
// around it.
COLUMNS(AscensionCondition, raceCondition, winTimer, useDiffRaces, kill3FrontLineFirst, kill4BackLineFirst,
        allHeroesAlive, nonClasses, allHeroFrontLineClass, allHeroBackLineClass, allHeroSameClass,
        haveHeroes);
DESCRIBE(AscensionReward, Member<&Self::typeReward>("t"), Member<&Self::itemId>("i"),
         Member<&Self::numReward>("n"), Member<&Self::condition>("c"));
DESCRIBE(AscensionRewardInfo, Member<&Self::floor>("f"), Member<&Self::rewards>("r"));
DESCRIBE(AscensionEnemyInfo, Member<&Self::floor>("f"), Member<&Self::formation>("e"),
         Member<&Self::powerRate>("p"), Member<&Self::tierBonus>("t"));

}  // namespace talvenor
