#pragma once

#include <optional>
#include <string>

#include "battle/BattleResult.h"
#include "heroes/team_setup/BattleHeroInfo.h"

namespace talvenor {

/// One battle of the campaign, fought at once: the first heroes of a new player against a stage's enemies.
class StageBattle {
public:
    /// How a battle ended: after how many steps of the battle's clock, and its seconds.
    struct Outcome {
        BattleResult result;
        int steps;
        float seconds;
    };

    /// Loads the battle's scene and lets the sides fight. False when there is no such stage.
    static bool Start(int stage);
    static void ShowCellNumbers();
    /// Plays on until the battle ends; it counts as lost when it takes longer than a battle may.
    static Outcome FightToTheEnd();

    /// A line for each unit: what it has left, dealt, taken and healed.
    static std::string Report();

    static HeroTeam FirstTeam();
};

}  // namespace talvenor
