#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "battle/BattleSetup.h"
#include "engine/core/Ref.h"
#include "foundation/PreventSendMultiRequests.h"

namespace talvenor {

class PopupSetupTeam;
struct BenchHero;

/// What a mode does differently while its team is set up. This base class handles one team that is saved and
/// then fights.
///
/// The BattleMode names its state, so the dialog need not know it.
///
/// SaveTeam and OnClickedSaveCurrentFormation are in STBaseStateSaving.cpp.
class STBaseState {
public:
    virtual ~STBaseState() = default;

    /// Begins this state. Overrides have to call the base function, because it sets `popup`.
    virtual void EnterState(PopupSetupTeam& dialog);

    // --- Display, once the state is entered
    /// Returns what the player should know when choosing the team, such as whom a boss weakens.
    virtual std::string Advice() const { return ""; }
    virtual void UpdateHudPos();
    virtual void UpdatePlayerPowerRating();
    virtual void UpdateEnemyPowerRating();
    virtual void SetupChessBoard();
    /// Returns the number of another team that the hero is in, of those that are set up together.
    virtual std::optional<int> OtherTeamOf(const BenchHero& hero) const;

    // --- What the player does with the teams
    virtual void HandleOnClickedChooseHero() {}
    virtual void HandleOnSelectSubFormation(int number);
    virtual void HandleOnHeroDrop() {}
    virtual void HandleOnClearHeroFormationMessage();
    virtual void OnClickedClearFormation();
    virtual void OnClickedChooseTeam(int /*team*/) {}
    virtual void OnClickedChooseNextTeam() {}
    virtual void OnToggleChooseTeam(int /*team*/) {}

    // --- The other buttons, saving and closing
    /// Returns true if RequestSetupTeam has to refuse, because a team is empty.
    virtual bool IsTeamMissing() const { return Setup().Team().empty(); }
    virtual void HandleOnClickedBack();
    virtual void OnClickedBattle();
    virtual void OnClickedSaveSubFormation();
    virtual void OnSaveSubFormationResult(bool result);
    /// Saves the team on the board as one of the saved teams.
    virtual void OnClickedSaveCurrentFormation();
    virtual void OnCloseDialog();

    /// Sends the team on the board to the server, in some modes with the others. `saved` is told whether the
    /// server knows it now.
    using Outcome = std::function<void(bool isSaved)>;
    virtual void SaveTeam(const Formation& team, Outcome saved);

protected:
    static BattleSetup& Setup();
    /// Returns the name of the other player, or nothing if the team doesn't fight a player.
    static std::string OpponentName();
    static void Remove(const Formation& heroes, Formation& team);
    /// Removes heroes that have joined the team on the board from the other teams.
    static void RemoveFromOtherTeams(const Formation& heroes);

    Ref<PopupSetupTeam> popup;
    PreventSendMultiRequests _preventer;     // of the button "Save"
    PreventSendMultiRequests savesCurrent_;  // of "Save Team", which adds a saved team
};

/// Ignores what the player does, while the dialog closes or waits for the server.
class STClosingState : public STBaseState {
public:
    void HandleOnClickedBack() override {}
    void OnClickedBattle() override {}
    void OnClickedClearFormation() override {}
    void OnClickedSaveSubFormation() override {}
    void OnClickedSaveCurrentFormation() override {}
    void OnCloseDialog() override {}
    std::optional<int> OtherTeamOf(const BenchHero&) const override { return {}; }  // the board may be gone
};

/// Creates a state, for BattleMode::setupState.
template <class State>
std::shared_ptr<STBaseState> MakeState() {
    return std::make_shared<State>();
}

}  // namespace talvenor
