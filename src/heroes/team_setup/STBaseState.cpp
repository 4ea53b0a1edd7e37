#include "heroes/team_setup/STBaseState.h"

#include <algorithm>
#include <string>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/hud/HPBarController.h"
#include "battle/hud/MainGameUI.h"
#include "battle/units/AIController.h"
#include "engine/core/Messages.h"
#include "engine/ui/Label.h"
#include "foundation/MessageType.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/RaceActiveComp.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/data/ClientDataPlayer.h"

namespace talvenor {

void STBaseState::EnterState(PopupSetupTeam& dialog) {
    popup = &dialog;
    _preventer = PreventSendMultiRequests();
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

bool STBaseState::IsInOtherTeam(const BenchHero& hero) const {
    return std::ranges::any_of(OtherTeams(), [&](const FormationRef& team) {
        return std::ranges::any_of(*team,
                                   [&](const auto& one) { return one.second.instanceId == hero.instanceId; });
    });
}

std::vector<FormationRef> STBaseState::AllTeams() const {
    std::vector<FormationRef> teams;
    for (const auto& [number, team] : GameManager::setup.teams) teams.push_back(team);
    return teams;
}
std::vector<FormationRef> STBaseState::OtherTeams() const {
    std::vector<FormationRef> others = AllTeams();
    std::erase(others, FormationStore::Instance().GetListFormationByGameMode(GameManager::setup));
    return others;
}

void STBaseState::HandleOnSelectSubFormation(const Message& message) {
    if (const FormationRef team = SubFormations::Team(message.Data<int>()))
        TakeFromOthers(*team, OtherTeams());
}
void STBaseState::TakeFromOthers(const Formation& team, const std::vector<FormationRef>& others) {
    for (const auto& [slot, hero] : team)
        for (const FormationRef& other : others) {
            const auto twin =
                std::ranges::find_if(*other, [id = hero.id](const auto& one) { return one.second.id == id; });
            if (twin != other->end()) other->Remove(twin->first);
        }
}
void STBaseState::HandleOnClearHeroFormationMessage(const Message&) {
    popup->pnlConfirmClearHeroes->SetActive(false);
}

void STBaseState::OnClickedClearFormation() { popup->pnlConfirmClearHeroes->SetActive(true); }

/// What isn't saved is given up, so the dialog goes first: it puts the saved team in its place.
void STBaseState::HandleOnClickedBack() {
    const Ref<PopupSetupTeam> dialog = popup;
    dialog->CloseDialog();
    Messages::Send(MessageType::OnCancelSetupTeam);
}

void STBaseState::OnClickedBattle() {
    const FormationRef team = popup->uISetupHero->listSetup;
    if (!team || team->empty()) return Tell("UI_FORMATION_EMPTY");
    popup->SaveAndFight();
}

void STBaseState::OnClickedSaveSubFormation() {
    if (_preventer.IsLocked()) return;
    if (popup->IsSaved()) return Tell("UI_TEAM_IS_SAVED", FloatingType::GREEN);
    _preventer.Lock();
    popup->RequestSetupTeam([dialog = popup, state = popup->currentState](bool isSaved) {
        if (dialog && dialog->currentState == state) state->OnSaveSubFormationResult(isSaved);
    });
}

void STBaseState::OnSaveSubFormationResult(bool result) {
    if (!result) return Tell("UI_SAVE_FORMATION_FAILED");
    Tell("UI_SAVE_FORMATION_SUCCESS", FloatingType::GREEN);
    popup->CloseDialog();
}

void STBaseState::OnCloseDialog() { popup->Leave(); }

}  // namespace talvenor
