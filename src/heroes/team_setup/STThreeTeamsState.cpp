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
#include "heroes/team_setup/SetupTeamTab.h"
#include "heroes/team_setup/UISetupHero.h"

namespace talvenor {

void STThreeTeamsState::EnterState(PopupSetupTeam& dialog) {
    STBaseState::EnterState(dialog);
    popup->txtEnemyPowerRating->Owner().SetActive(IsAttack());
    popup->pnlTeams->SetActive(true);
    ShowTeam();
}

// --- Which team is on the board

void STThreeTeamsState::OnClickedChooseTeam(int team) {
    Setup().team = First() + std::clamp(team, 0, kTeams - 1);
    OnToggleChooseTeam(Setup().team);
}

void STThreeTeamsState::OnToggleChooseTeam(int) {
    ShowTeam();
    UpdatePlayerPowerRating();
    UpdateEnemyPowerRating();
    popup->uISetupHero->LoadListHeroes();
    popup->uISetupHero->RefreshNextFrame();
    popup->ShowSavedTeams();
}

void STThreeTeamsState::ShowTeam() {
    const bool isLast = Setup().team % kTeams == kTeams - 1;
    LoadBoard();
    popup->txtEnemyPowerRating->SetText(
        std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
    popup->btnFight->Owner().SetActive(isLast && IsAttack());
    popup->btnSave->Owner().SetActive(isLast && !IsAttack());
    popup->btnNextTeam->Owner().SetActive(!isLast);
    ShowTabs();
}

// --- Changes to that team. The board follows a frame later, and so do the tabs.

void STThreeTeamsState::HandleOnClickedChooseHero() {
    STBaseState::HandleOnClickedChooseHero();
    ShowTabsSoon();
}
void STThreeTeamsState::HandleOnSelectSubFormation(int number) {
    STBaseState::HandleOnSelectSubFormation(number);
    ShowTabsSoon();
}
void STThreeTeamsState::HandleOnClearHeroFormationMessage() {
    STBaseState::HandleOnClearHeroFormationMessage();
    ShowTabsSoon();
}

void STThreeTeamsState::ShowTabsSoon() {
    After(0, popup, [this, dialog = popup, state = popup->currentState] {
        if (dialog->currentState == state) ShowTabs();
    });
}

/// Shows the tabs. A team that isn't full shows the number of its heroes.
void STThreeTeamsState::ShowTabs() const {
    Rows(popup->pnlTeams, kTeams, [&](int i, SetupTeamTab& tab) {
        tab.Show(i, First() + i == Setup().team, false,
                 [dialog = popup, i] { dialog->OnClickedChooseTeam(i); });
        const int count = Setup().teams[First() + i].Count();
        if (count >= QEVGameConst::MAX_HERO_EACH_SIDE) return;
        tab.txtTeam->SetText(Translate("UI_WITH_NOTE", Translate("UI_TEAM_NUMBER", i + 1), count));
        tab.txtTeam->SetColor(Theme::ColorOf("missing"));
    });
}

// --- Leaving the dialog

bool STThreeTeamsState::HasEmptyTeam() {
    for (int i = 0; i < kTeams; ++i)
        if (Setup().teams[i].empty()) return true;
    return false;
}

void STThreeTeamsState::OnClickedBattle() {
    if (HasEmptyTeam()) return ShowFloatingText("UI_FORMATION_EMPTY");
    // Shows the first team, which stays there if the server refuses the battle.
    isLeaving = true;
    if (Setup().team != 0) OnClickedChooseTeam(0);
    isLeaving = false;
    popup->btnFight->Owner().SetActive(true);  // keeps other buttons from appearing under the thumb
    popup->btnNextTeam->Owner().SetActive(false);
    STBaseState::OnClickedBattle();
}

}  // namespace talvenor
