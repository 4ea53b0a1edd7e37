#include <algorithm>
#include <set>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/Theme.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/UISetupHero.h"
#include "modes/campaign/SetupTeamTab.h"

namespace talvenor {

/// Three teams at once: against those of another player, or to defend oneself. A hero fights in one of them.
class STTournamentState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        Param().hasMercenery = false;
        GameManager::instance->opponentName = Param().opponentName;
        popup->txtStage->SetText(EscapeMarkup(Param().opponentName));
        popup->txtEnemyPowerRating->Owner().SetActive(IsAttack());
        popup->pnlTeams->SetActive(true);
        ShowTeam();
    }

    // --- Which team is on the board

    void OnClickedChooseTeam(int team) override {
        Param().team = std::clamp(team, 0, kLastTeam);
        OnToggleChooseTeam(Param().team);
    }
    void OnClickedChooseNextTeam() override { OnClickedChooseTeam(Param().team + 1); }
    void OnToggleChooseTeam(int) override {
        ShowTeam();
        UpdatePlayerPowerRating();
        UpdateEnemyPowerRating();
        popup->uISetupHero->LoadListHeroes();
        popup->uISetupHero->SortListHero();
        popup->uISetupHero->FollowBoard();
        popup->ShowSavedTeams();
    }

    // --- What the player does to it. The board follows by a frame, and so do the tabs.

    void HandleOnClickedChooseHero(const Message& message) override {
        STBaseState::HandleOnClickedChooseHero(message);
        ShowTabsSoon();
    }
    void HandleOnSelectSubFormation(const Message& message) override {
        STBaseState::HandleOnSelectSubFormation(message);
        ShowTabsSoon();
    }
    void HandleOnClearHeroFormationMessage(const Message& message) override {
        STBaseState::HandleOnClearHeroFormationMessage(message);
        ShowTabsSoon();
    }

    // --- Ways out

    void OnClickedBattle() override {
        if (HasEmptyTeam()) return PopupSetupTeam::Tell("UI_FORMATION_EMPTY");
        // The first fights first. If the server refuses, the player goes on with what he sees.
        if (Param().team != 0) OnClickedChooseTeam(0);
        STBaseState::OnClickedBattle();
    }
    void HandleOnClickedBack() override {
        if (const char* refusal = Refusal("UI_FORMATION_EMPTY")) return PopupSetupTeam::Tell(refusal);
        STBaseState::HandleOnClickedBack();
    }
    void OnClickedSaveSubFormation() override {
        if (const char* refusal = Refusal("UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY"))
            return PopupSetupTeam::Tell(refusal);
        STBaseState::OnClickedSaveSubFormation();
    }
    void OnSaveSubFormationResult(bool result) override {
        if (!result) return PopupSetupTeam::Tell("UI_SAVE_FORMATION_FAILED");
        PopupSetupTeam::Tell("UI_DEFENSE_TEAM_UPDATED", FloatingType::OK);
        popup->CloseDialog();
    }

    /// What wasn't saved is given up.
    void OnCloseDialog() override {
        if (popup->flagChangedTeam)
            FormationStore::Instance().SaveListTeamFormationPlayerData(
                Param().gameMode, Param().isDefTeam || Param().gameMode == GameMode::GRAND_TOURNAMENT);
        STBaseState::OnCloseDialog();
    }

private:
    static constexpr int kLastTeam = 2, kHeroes = 7;

    static PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }
    static ThreeFormations& Teams() {
        FormationStore& store = FormationStore::Instance();
        return Param().gameMode == GameMode::GRAND_TOURNAMENT
                   ? store.listPlayerTeamGrandTournament
                   : store.GetListHeroTournament(Param().isDefTeam);
    }
    static bool IsAttack() { return !Param().opponentTeam.empty(); }
    static bool HasEmptyTeam() {
        return std::ranges::any_of(Teams(), [](const FormationRef& team) { return team->empty(); });
    }
    static const char* Refusal(const char* whenEmpty) {
        std::set<int> heroes;
        for (const FormationRef& team : Teams())
            for (const auto& [slot, hero] : *team)
                if (!heroes.insert(hero.id).second) return "UI_DUPLICATE_HERO_IN_FORMATION";
        return HasEmptyTeam() ? whenEmpty : nullptr;
    }

    void ShowTeam() {
        const bool isLast = Param().team == kLastTeam;
        ChessManager& board = *GameManager::instance->heroesManager;
        UnitLoader::LoadPlayerHeroes(Param(), true);
        board.DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadHeroesFromTeam(Param().opponentTeam, Param().team, "Enemy");
        popup->txtEnemyPowerRating->SetText(std::to_string(board.GetEnemyPowerRating()));
        popup->btnFight->Owner().SetActive(isLast && IsAttack());
        popup->btnSave->Owner().SetActive(isLast && !IsAttack());
        popup->btnNextTeam->Owner().SetActive(!isLast);
        ShowTabs();
    }

    void ShowTabsSoon() {
        After(0, popup, [this, dialog = popup, state = popup->currentState] {
            if (dialog->currentState == state) ShowTabs();
        });
    }

    /// A team that isn't full says so.
    void ShowTabs() {
        const ThreeFormations& teams = Teams();
        Rows(popup->pnlTeams, teams.size(), [&](int i, SetupTeamTab& tab) {
            const int count = teams[i]->Count();
            tab.txtTeam->SetText(Translate("UI_TEAM") + " " + std::to_string(i + 1) +
                                 (count < kHeroes ? " (" + std::to_string(count) + ")" : ""));
            tab.txtTeam->SetColor(Theme::ColorOf(count < kHeroes ? "missing" : "text"));
            tab.Mark->SetActive(i == Param().team);
            tab.Won->SetActive(false);
            auto& tap = tab.Owner().GetOrAdd<Button>().onClick;
            tap.Clear();
            tap.Add([dialog = popup, i] { dialog->OnClickedChooseTeam(i); });
        });
    }
};

static const SetupState<STTournamentState> kState{GameMode::TOURNAMENT, GameMode::GRAND_TOURNAMENT};

}  // namespace talvenor
