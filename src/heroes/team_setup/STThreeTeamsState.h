#pragma once

#include "foundation/QEVGameConst.h"
#include "heroes/team_setup/STBaseState.h"

namespace talvenor {

/// Three teams at once: against those of another player, or to defend something. A hero fights in one of
/// them. From the last one the player goes to battle, or saves them all.
class STThreeTeamsState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override;

    void OnClickedChooseTeam(int team) override;
    void OnClickedChooseNextTeam() override { OnClickedChooseTeam(Current() + 1); }
    void OnToggleChooseTeam(int team) override;

    void HandleOnClickedChooseHero(const Message& message) override;
    void HandleOnSelectSubFormation(const Message& message) override;
    void HandleOnClearHeroFormationMessage(const Message& message) override;

    /// The first team fights first.
    void OnClickedBattle() override;

protected:
    static constexpr int kTeams = QEVGameConst::MAX_TEAM_TOURNAMENT;

    /// The one on the board: a member of what the dialog was opened with.
    virtual int& Current() const = 0;
    virtual FormationRef Team(int number) const = 0;
    virtual bool IsAttack() const = 0;
    /// Puts the current team on the board, and those it meets.
    virtual void LoadBoard() = 0;

    std::vector<FormationRef> AllTeams() const override;
    bool HasEmptyTeam() const;

private:
    void ShowTeam();
    void ShowTabsSoon();
    void ShowTabs() const;
};

}  // namespace talvenor
