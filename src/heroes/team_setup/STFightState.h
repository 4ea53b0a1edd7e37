#pragma once

#include <string>

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// Sets up one team. Its enemies stand on the board, too, if there are any.
class STFightState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    /// Puts the enemies on the board. Earlier enemies have already been removed.
    virtual void LoadEnemies();
    /// Returns the heading, such as the floor of a tower.
    virtual std::string Title() const { return ""; }

private:
    void BeginWithATeam();
};

}  // namespace talvenor
