#pragma once

#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// The next fight of a run, whose heroes and enemies come as the last one has left them, and whose runes make
/// the team stronger.
class STRunState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;
    void UpdateHudPos() override;
    void UpdatePlayerPowerRating() override;
    void OnClickedPanelRune() override;

protected:
    /// In place of those who stood there.
    virtual void LoadEnemies();

private:
    void ShowRunes();
};

}  // namespace talvenor
