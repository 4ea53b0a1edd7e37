#pragma once

#include <string>

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// One team against enemies that stand on the board while the player sets it up.
class STFightState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    /// Puts the living enemies of the BattleSetup on the board. Earlier enemies have already been removed.
    virtual void LoadEnemies();
    /// Returns the heading, which says what the team fights.
    virtual std::string Title() const { return ""; }

private:
    void BeginWithATeam();
};

}  // namespace talvenor
