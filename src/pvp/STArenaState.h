#pragma once

#include "heroes/team_setup/STFightState.h"

namespace talvenor {

/// Against another player's team, for the ladder or for fun; without one the team that defends is set up.
class STArenaState : public STFightState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    void LoadEnemies() override;
    std::string Title() const override;
};

}  // namespace talvenor
