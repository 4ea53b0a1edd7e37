#include "heroes/team_setup/STThreeTeamsState.h"

#include <algorithm>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "foundation/QEVGameConst.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/UISetupHero.h"
#include "modes/campaign/SetupTeamTab.h"

namespace talvenor {

void STThreeTeamsState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    popup->txtEnemyPowerRating->Owner().SetActive(IsAttack());
    popup->pnlTeams->SetActive(true);
    ShowTeam();
}

// --- Which team is on the board

void STThreeTeamsState::OnClickedChooseTeam(int team) {
    Current() = std::clamp(team, 0, kTeams - 1);
    OnToggleChooseTeam(Current());
}

void STThreeTeamsState::OnToggleChooseTeam(int) {
    ShowTeam();
    UpdatePlayerPowerRating();
    UpdateEnemyPowerRating();
    popup->uISetupHero->LoadListHeroes();
    popup->uISetupHero->SortListHero();
    popup->uISetupHero->FollowBoard();
    popup->ShowSavedTeams();
}

void STThreeTeamsState::ShowTeam() {
    const bool isLast = Current() == kTeams - 1;
    LoadBoard();
    popup->txtEnemyPowerRating->SetText(
        std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
    popup->btnFight->Owner().SetActive(isLast && IsAttack());
    popup->btnSave->Owner().SetActive(isLast && !IsAttack());
    popup->btnNextTeam->Owner().SetActive(!isLast);
    ShowTabs();
}

// --- What the player does to it. The board follows by a frame, and so do the tabs.

void STThreeTeamsState::HandleOnClickedChooseHero(const Message& message) {
    STBaseState::HandleOnClickedChooseHero(message);
    ShowTabsSoon();
}
void STThreeTeamsState::HandleOnSelectSubFormation(const Message& message) {
    STBaseState::HandleOnSelectSubFormation(message);
    ShowTabsSoon();
}
void STThreeTeamsState::HandleOnClearHeroFormationMessage(const Message& message) {
    STBaseState::HandleOnClearHeroFormationMessage(message);
    ShowTabsSoon();
}

void STThreeTeamsState::ShowTabsSoon() {
    After(0, popup, [this, dialog = popup, state = popup->currentState] {
        if (dialog->currentState == state) ShowTabs();
    });
}

/// A team that isn't full says so.
void STThreeTeamsState::ShowTabs() const {
    Rows(popup->pnlTeams, kTeams, [&](int i, SetupTeamTab& tab) {
        const int count = Team(i)->Count();
        tab.txtTeam->SetText(Translate("UI_TEAM_NUMBER", i + 1) + (count < QEVGameConst::MAX_HERO_EACH_SIDE
                                                                       ? " (" + std::to_string(count) + ")"
                                                                       : ""));
        tab.txtTeam->SetColor(Theme::ColorOf(count < QEVGameConst::MAX_HERO_EACH_SIDE ? "missing" : "text"));
        tab.Mark->SetActive(i == Current());
        tab.Won->SetActive(false);
        auto& tap = tab.Owner().GetOrAdd<Button>().onClick;
        tap.Clear();
        tap.Add([dialog = popup, i] { dialog->OnClickedChooseTeam(i); });
    });
}

std::vector<FormationRef> STThreeTeamsState::AllTeams() const { return {Team(0), Team(1), Team(2)}; }

// --- Ways out

bool STThreeTeamsState::HasEmptyTeam() const {
    for (int i = 0; i < kTeams; ++i)
        if (Team(i)->empty()) return true;
    return false;
}

void STThreeTeamsState::OnClickedBattle() {
    if (HasEmptyTeam()) return Tell("UI_FORMATION_EMPTY");
    // If the server refuses, the player goes on with what he sees.
    if (Current() != 0) OnClickedChooseTeam(0);
    STBaseState::OnClickedBattle();
}

}  // namespace talvenor
