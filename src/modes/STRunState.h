#pragma once

#include "heroes/team_setup/STFightState.h"

namespace talvenor {

/// The next fight of a run, whose heroes and enemies come as the last one has left them, and whose runes make
/// the team stronger.
class STRunState : public STFightState {
public:
    void EnterState(PopupSetupTeam& dialog) override;
    void UpdateHudPos() override;
    void UpdatePlayerPowerRating() override;
    void OnClickedPanelRune() override;
    void OnClickedBattle() override;

private:
    void ShowRunes();
};

}  // namespace talvenor
