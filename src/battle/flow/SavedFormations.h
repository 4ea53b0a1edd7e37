#pragma once

#include "battle/HeroBoardInfo.h"

namespace talvenor {

struct BattleSetup;
struct TeamName;

/// Copies of the teams that the player has saved. Heroes that are gone leave their slot empty.
struct SavedFormations {
    static Formation Of(const TeamName& team);
    /// Returns all teams with which a set-up begins.
    static Formations Of(const BattleSetup& setup);
};

}  // namespace talvenor
