#pragma once

#include <functional>
#include <memory>

#include "battle/BattleSetup.h"
#include "engine/core/Ref.h"
#include "foundation/PreventSendMultiRequests.h"

namespace talvenor {

class PopupSetupTeam;
struct BenchHero;

/// What a mode does differently while its team is set up: the dialog passes everything on to the state of its
/// mode. As it stands here it is right for one team that is saved and then fights.
///
/// Its BattleMode names it, and the dialog needs to know nothing of it.
///
/// In two sources: STBaseState.cpp, STBaseStateSaving.cpp.
class STBaseState {
public:
    virtual ~STBaseState() = default;

    /// Others call this one first: it brings the dialog.
    virtual void EnterState(PopupSetupTeam& dialog);

    // --- What there is to see, once the state is entered
    virtual void UpdateHudPos();
    virtual void UpdatePlayerPowerRating();
    virtual void UpdateEnemyPowerRating();
    virtual void SetupChessBoard();
    /// Who fights in another team of the mode can't be sent.
    virtual bool IsInOtherTeam(const BenchHero& hero) const;

    // --- What the player does to the team
    virtual void HandleOnClickedChooseHero() {}
    virtual void HandleOnSelectSubFormation(int number);
    virtual void HandleOnHeroDrop() {}
    virtual void HandleOnClearHeroFormationMessage();
    virtual void OnClickedClearFormation();
    virtual void OnClickedChooseTeam(int /*team*/) {}
    virtual void OnClickedChooseNextTeam() {}
    virtual void OnToggleChooseTeam(int /*team*/) {}

    // --- Ways out
    /// Whether the team on the board has nobody, and needs somebody.
    virtual bool IsTeamMissing() const { return Setup().Team().empty(); }
    virtual void HandleOnClickedBack();
    virtual void OnClickedBattle();
    virtual void OnClickedSaveSubFormation();
    virtual void OnSaveSubFormationResult(bool result);
    /// What is on the board becomes one of the saved teams.
    virtual void OnClickedSaveCurrentFormation();
    virtual void OnCloseDialog();

    /// Tells the server of the team on the board, and whoever asks whether it knows it now.
    using Outcome = std::function<void(bool isSaved)>;
    virtual void SaveTeam(const Formation& team, Outcome saved);

    /// Of runs.
    virtual void OnClickedPanelRune() {}

protected:
    static BattleSetup& Setup();
    static void Remove(const Formation& heroes, Formation& team);
    /// Heroes that have come to the team on the board leave the others.
    static void TakeFromOthers(const Formation& heroes);

    Ref<PopupSetupTeam> popup;
    PreventSendMultiRequests _preventer;
};

/// While the dialog closes, or a battle is about to begin: nothing counts any more.
class STClosingState : public STBaseState {
public:
    void HandleOnClickedBack() override {}
    void OnClickedBattle() override {}
    void OnClickedClearFormation() override {}
    void OnClickedSaveSubFormation() override {}
    void OnClickedSaveCurrentFormation() override {}
    void OnCloseDialog() override {}
    bool IsInOtherTeam(const BenchHero&) const override { return false; }  // the board may be gone
};

/// For BattleMode::setupState.
template <class State>
std::shared_ptr<STBaseState> MakeState() {
    return std::make_shared<State>();
}

}  // namespace talvenor
