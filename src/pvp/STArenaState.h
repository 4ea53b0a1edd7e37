#pragma once

#include "heroes/team_setup/STFightState.h"

namespace talvenor {

/// Sets up a fight against another player's team. Without an opponent, it sets up the team that defends the
/// player in the arena.
class STArenaState : public STFightState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

protected:
    void LoadEnemies() override;
    std::string Title() const override { return OpponentName(); }
};

}  // namespace talvenor
