#include "modes/trail/AscensionFloors.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ERaceConditionData, raceType, quantity);
COLUMNS(EClassConditionData, classes);
COLUMNS(HaveHeroConditionData, heroes);
COLUMNS(AscensionCondition, raceCondition, winTimer, useDiffRaces, kill3FrontLineFirst, kill4BackLineFirst,
        allHeroesAlive, nonClasses, allHeroFrontLineClass, allHeroBackLineClass, allHeroSameClass,
        haveHeroes);
COLUMNS(AscensionReward, typeReward, itemId, numReward, condition);
COLUMNS(AscensionRewardInfo, floor, rewards);
COLUMNS(AscensionEnemyInfo, floor, formation, powerRate, tierBonus);

}  // namespace talvenor
