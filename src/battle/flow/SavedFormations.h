#pragma once

#include "battle/HeroBoardInfo.h"

namespace talvenor {

struct BattleSetup;
struct TeamName;

/// Copies of saved teams, or of the heroes of a run. Heroes that are gone leave their slot empty.
struct SavedFormations {
    static Formation Of(const TeamName& team);
    /// Returns all teams that a set-up needs.
    static Formations Of(const BattleSetup& setup);
};

}  // namespace talvenor
