#pragma once

#include <string>

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// One team against enemies who stand there already: all that most modes need.
class STFightState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    /// Puts the living enemies of the BattleSetup on the board. The earlier ones are gone by then.
    virtual void LoadEnemies();
    /// The heading that says what is fought.
    virtual std::string Title() const { return ""; }

private:
    void BeginWithATeam();
};

}  // namespace talvenor
