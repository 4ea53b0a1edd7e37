#include "heroes/team_setup/STBaseState.h"

#include <algorithm>
#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/TeamSetupBoard.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/AIController.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/data/ClientDataPlayer.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

void STBaseState::EnterState(PopupSetupTeam& dialog) {
    popup = &dialog;
    _preventer = savesCurrent_ = PreventSendMultiRequests();
}

void STBaseState::UpdateHudPos() {
    const Ref<MainGameUI> screen = MainGameUI::instance;
    for (const Ref<AIController>& unit : GameManager::instance->heroesManager->listHeroOnBoard) {
        if (!unit) continue;
        if (!unit->hudController && screen) screen->CreateHPBar(unit);
        const Ref<HPBarController> bar = unit->hudController;
        if (!bar) continue;
        bar->ActiveTextLevel(true);
        bar->Show();
        bar->UpdatePosition();
    }
}

void STBaseState::UpdatePlayerPowerRating() {
    popup->txtPlayerPowerRating->SetText(
        std::to_string(GameManager::instance->heroesManager->GetPlayerPowerRating()));
}

void STBaseState::UpdateEnemyPowerRating() {
    RaceActiveComp::LoadRaceActiveUI(popup->enemyRaceContent, "Enemy");
}

void STBaseState::SetupChessBoard() { popup->uISetupHero->Shown(); }

std::optional<int> STBaseState::OtherTeamOf(const BenchHero& hero) const {
    for (const auto& [number, team] : Setup().teams)
        if (number != Setup().team && std::ranges::any_of(team, [&](const auto& one) {
                return one.second.instanceId == hero.instanceId;
            }))
            return number;
    return {};
}

BattleSetup& STBaseState::Setup() { return GameManager::instance->setup; }
std::string STBaseState::OpponentName() {
    const BattleSetup& setup = Setup();
    if (setup.opponentId.empty()) return "";
    return EscapeMarkup(PublicPlayer{.id = setup.opponentId, .name = setup.opponentName}.ShownName());
}

void STBaseState::HandleOnSelectSubFormation(int number) {
    RemoveFromOtherTeams(SubFormations::Team(number));
}
void STBaseState::Remove(const Formation& heroes, Formation& team) {
    for (const auto& [slot, hero] : heroes) {
        const auto twin =
            std::ranges::find_if(team, [id = hero.id](const auto& one) { return one.second.id == id; });
        if (twin != team.end()) team.Remove(twin->first);
    }
}
void STBaseState::RemoveFromOtherTeams(const Formation& heroes) {
    for (auto& [number, team] : Setup().teams)
        if (number != Setup().team) Remove(heroes, team);
}
void STBaseState::HandleOnClearHeroFormationMessage() { popup->pnlConfirmClearHeroes->SetActive(false); }

void STBaseState::OnClickedClearFormation() {
    popup->txtConfirmClear->SetText(Translate(
        TeamSetupBoard::ClearsOtherTeams() ? "UI_ASK_TAKE_ALL_TEAMS_BACK" : "UI_ASK_TAKE_ALL_BACK"));
    popup->pnlConfirmClearHeroes->SetActive(true);
}

void STBaseState::HandleOnClickedBack() { popup->CloseDialog(); }

void STBaseState::OnClickedBattle() {
    if (IsTeamMissing()) return ShowFloatingText("UI_FORMATION_EMPTY");
    popup->SaveAndFight();
}

void STBaseState::OnClickedSaveSubFormation() {
    if (_preventer.IsLocked()) return;
    if (popup->IsSaved()) return ShowFloatingText("UI_TEAM_IS_SAVED", FloatingType::GREEN);
    _preventer.Lock();
    popup->RequestSetupTeam([dialog = popup, state = popup->currentState](bool isSaved) {
        state->_preventer.Unlock();
        if (dialog && dialog->currentState == state) state->OnSaveSubFormationResult(isSaved);
    });
}

void STBaseState::OnSaveSubFormationResult(bool result) {
    if (!result) return ShowFloatingText("UI_SAVE_FORMATION_FAILED");
    ShowFloatingText("UI_SAVE_FORMATION_SUCCESS", FloatingType::GREEN);
    popup->CloseDialog();
}

void STBaseState::OnCloseDialog() { popup->Leave(); }

}  // namespace talvenor
