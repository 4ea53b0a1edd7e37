#pragma once

#include <string>
#include <string_view>

#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

/// A battle of the campaign: some team against a stage's enemies.
class StageBattle {
public:
    /// How a battle ended: after how many steps of the battle's clock, and its seconds.
    struct Outcome {
        BattleResult result;
        int steps;
        float seconds;
    };

    /// Loads the battle's scene and lets the first heroes of a new player fight at once. False when there is
    /// no such stage.
    static bool Start(int stage);
    /// Loads the battle's scene to try a hero: "Ares", or with allies and enemies "Ares,Bram:Grum,Moss".
    /// False when there is no hero of that name.
    static bool Try(std::string_view teams);
    /// Only puts both sides on the board of the loaded scene. At the end of a chapter there are no enemies.
    static void PutOnBoard(int stage, const HeroTeam& team);
    static void ShowCellNumbers();
    /// Plays on until the battle ends.
    static Outcome FightToTheEnd();

    /// A line for each unit: what it has left, dealt, taken and healed.
    static std::string Report();

    static HeroTeam FirstTeam();
};

}  // namespace talvenor
