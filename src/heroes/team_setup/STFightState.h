#pragma once

#include <string>

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// One team against enemies who stand there already: all that most modes need.
class STFightState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    /// In place of those who stood there: whoever still lives of those whom the dialog was opened with.
    virtual void LoadEnemies();
    /// What is fought.
    virtual std::string Title() const { return ""; }

private:
    void BeginWithATeam();
};

}  // namespace talvenor
