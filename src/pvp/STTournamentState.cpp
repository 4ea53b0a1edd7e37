#include <set>

#include "battle/GameManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Markup.h"
#include "engine/ui/Label.h"
#include "heroes/team_setup/Bench.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STThreeTeamsState.h"

namespace talvenor {

/// Against the teams of another player, or to defend oneself.
class STTournamentState : public STThreeTeamsState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        const int heroes = CountHeroes();
        TakeFromOthers(*Team(Current()), Bench::OtherTeams(Param()));
        if (CountHeroes() < heroes) dialog.flagChangedTeam = true;  // the server still has somebody twice
        STThreeTeamsState::EnterState(dialog);
        popup->txtStage->SetText(EscapeMarkup(Param().opponentName));
    }

    // --- Ways out

    void OnClickedSaveSubFormation() override {
        if (const char* refusal = Refusal()) return Tell(refusal);
        STBaseState::OnClickedSaveSubFormation();
    }
    void OnSaveSubFormationResult(bool result) override {
        if (!result) return Tell("UI_SAVE_FORMATION_FAILED");
        Tell("UI_DEFENSE_TEAM_UPDATED", FloatingType::OK);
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
    static PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }

    int& Current() const override { return Param().team; }
    FormationRef Team(int number) const override {
        FormationStore& store = FormationStore::Instance();
        return Param().gameMode == GameMode::GRAND_TOURNAMENT
                   ? store.listPlayerTeamGrandTournament[number]
                   : store.GetListHeroTournament(Param().isDefTeam)[number];
    }
    bool IsAttack() const override { return !Param().opponentTeam.empty(); }
    void LoadBoard() override {
        UnitLoader::LoadPlayerHeroes(Param(), true);
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadHeroesFromTeam(Param().opponentTeam, Param().team, "Enemy");
    }

    int CountHeroes() const { return Team(0)->Count() + Team(1)->Count() + Team(2)->Count(); }
    const char* Refusal() const {
        std::set<int> heroes;
        for (int i = 0; i < kTeams; ++i)
            for (const auto& [slot, hero] : *Team(i))
                if (!heroes.insert(hero.id).second) return "UI_DUPLICATE_HERO_IN_FORMATION";
        return HasEmptyTeam() ? "UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY" : nullptr;
    }
};

static const SetupState<STTournamentState> kState{GameMode::TOURNAMENT, GameMode::GRAND_TOURNAMENT};

}  // namespace talvenor
