#pragma once

#include "foundation/QEVGameConst.h"

namespace talvenor {

// What the game and the game server have to agree on.

struct ArenaRules {
    static constexpr int kPointsOfNewcomers = 1000;
    static constexpr int kMaxTicketsAtOnce = 999;  // in one purchase
};

struct TournamentRules {
    static constexpr int kTeams = QEVGameConst::MAX_TEAM_TOURNAMENT;
    static constexpr int kLowest = 247, kHighest = 400;  // points
};

}  // namespace talvenor
