#pragma once

#include <optional>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/config/ConfigEnemyGearSignature.h"

namespace talvenor {

struct ERaceConditionData {
    Text raceType;  // an ERace, or "Special"
    int quantity = 0;
};
struct EClassConditionData {
    List<Text> classes;
};
struct HaveHeroConditionData {
    List<Text> heroes;
};

/// The condition that a battle has to meet for a reward. Tables set only one of these members.
struct AscensionCondition {
    std::optional<ERaceConditionData> raceCondition;
    int winTimer = 0;  // seconds
    int useDiffRaces = 0;
    int kill3FrontLineFirst = 0, kill4BackLineFirst = 0;
    int allHeroesAlive = 0;
    std::optional<EClassConditionData> nonClasses;
    std::optional<EClassConditionData> allHeroFrontLineClass, allHeroBackLineClass, allHeroSameClass;
    std::optional<HaveHeroConditionData> haveHeroes;
};

struct AscensionReward {
    int typeReward = 0;  // 0: for the floor alone, 1: with a raceCondition, 2: with another condition
    Text itemId;
    int numReward = 0;
    std::optional<AscensionCondition> condition;
};

struct AscensionRewardInfo {
    int floor = 0;
    List<AscensionReward> rewards;
};

struct AscensionEnemyInfo {
    int floor = 0;
    List<EnemyFormation> formation;
    float powerRate = 1;
    int tierBonus = 0;
};

}  // namespace talvenor
