#pragma once

#include "heroes/team_setup/STFightState.h"

namespace talvenor {

class RunRunes;

/// Sets up the next fight of a run. Heroes and enemies begin it with the health that they have left, and the
/// runes of the run make the team stronger.
class STRunState : public STFightState {
public:
    void EnterState(PopupSetupTeam& dialog) override;
    void UpdateHudPos() override;
    void UpdatePlayerPowerRating() override;
    void OnClickedBattle() override;

private:
    Ref<RunRunes> runes_;
};

}  // namespace talvenor
