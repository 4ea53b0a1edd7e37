#pragma once

#include "battle/GameMode.h"
#include "modes/TowerRace.h"

namespace talvenor {

/// The battle that a team is set up for.
struct PopupSetupTeamParam {
    GameMode gameMode = GameMode::CAMPAIGN;
    TowerRace towerRace = TowerRace::Normal;
    int castleId = 0;  // of the castle lord: the chapter
};

class PopupSetupTeam {
public:
    /// What the team is for. Written by whoever opens the team set-up, once there is such a screen; until
    /// then everything is campaign.
    static inline PopupSetupTeamParam param;
};

}  // namespace talvenor
