#pragma once

#include <string>
#include <string_view>

#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleResult.h"

namespace talvenor {

/// Runs battles for the command line and for tests.
class StageBattle {
public:
    /// The result of a battle, and how long it took in steps and in seconds.
    struct Outcome {
        BattleResult result;
        int steps;
        float seconds;
    };

    /// Loads the battle's scene and lets FirstTeam() fight at once. Returns false if there is no battle at
    /// this stage.
    static bool Start(int stage);
    /// Loads the battle's scene to try a hero: "Ares", or with allies and enemies "Ares,Bram:Grum,Moss".
    /// If these teams can't fight, returns an error message instead.
    static std::string Try(std::string_view teams);
    /// Puts both teams on the board of the loaded scene, with the stage's scenery, but doesn't begin the
    /// battle. A stage between two chapters has no enemies.
    static void PutOnBoard(int stage, const HeroTeam& team);
    static void ShowCellNumbers();
    /// Runs the battle until it ends.
    static Outcome FightToTheEnd();

    /// Returns a line for each unit that has begun the battle: its health, and the damage that it has dealt,
    /// taken and healed.
    static std::string Report();

    static HeroTeam FirstTeam();
};

}  // namespace talvenor
