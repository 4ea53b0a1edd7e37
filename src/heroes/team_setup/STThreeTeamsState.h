#pragma once

#include "foundation/QEVGameConst.h"
#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// Sets up three teams at once, to attack or to defend. Each hero can only be in one of them.
class STThreeTeamsState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

    void OnClickedChooseTeam(int team) override;
    void OnClickedChooseNextTeam() override { OnClickedChooseTeam(Setup().team % kTeams + 1); }
    void OnToggleChooseTeam(int team) override;

    void HandleOnClickedChooseHero() override;
    void HandleOnSelectSubFormation(int number) override;
    void HandleOnClearHeroFormationMessage() override;

    /// Begins the battle with the first team on the board, because it fights first.
    void OnClickedBattle() override;

protected:
    static constexpr int kTeams = QEVGameConst::MAX_TEAM_TOURNAMENT;

    virtual bool IsAttack() const = 0;
    /// Puts the current team on the board, and the enemies that the player may see.
    virtual void LoadBoard() = 0;
    bool isLeaving = false;  // the battle begins, so the first team appears without an effect

    /// Returns true if a team that has to fight is empty. Reserve teams may be empty.
    static bool HasEmptyTeam();

private:
    /// Returns the number of the first team that is shown, because a castle has three more in reserve.
    static int First() { return Setup().team / kTeams * kTeams; }
    void ShowTeam();
    void ShowTabsSoon();
    void ShowTabs() const;
};

}  // namespace talvenor
