#pragma once

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// Against another player's team, for the ladder or for fun; without one the team that defends is set up.
class STArenaState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;
};

}  // namespace talvenor
