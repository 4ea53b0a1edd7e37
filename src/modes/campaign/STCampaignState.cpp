#include <algorithm>
#include <string>

#include "battle/BattleStatisticsHeroData.h"
#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/FormationStore.h"
#include "battle/flow/GroupStage.h"
#include "battle/flow/UnitLoader.h"
#include "config/ConfigCampaignChapter.h"
#include "config/ConfigHero.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "modes/campaign/SetupTeamTab.h"
#include "rules/GameUtils.h"
#include "ui/UIManager.h"

namespace talvenor {

DESCRIBE(SetupTeamTab, MEMBERS(txtTeam, Mark, Won));

namespace {

PopupSetupTeamParam& Param() { return PopupSetupTeam::param; }
FormationStore& Store() { return FormationStore::Instance(); }

/// Those who fought for the teams that have won.
std::vector<int> HeroesOfWinners() {
    std::vector<int> heroes;
    for (const auto& [team, log] : GroupStage::Logs())
        if (log->isPlayerWin)
            for (const auto& hero : log->playerStatistics)
                if (hero) heroes.push_back(hero->heroId);
    return heroes;
}

}  // namespace

/// The campaign's next stage. Some have several teams of enemies, and each needs a team of its own; the stage
/// is won when all of them have.
class STCampaignState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const int stage = GameManager::GetCurrentStageId();
        stage_ = GameConfigManager::configCampaignChapter->GetConfigById(stage);
        popup->txtStage->SetText(Translate("UI_STAGE") + " " + GameUtils::GetStageName(stage));
        if (IsFoughtByTeams()) {
            Param().team = GroupStage::NextTeam(Param().team, Teams());
            Store().SaveListTeamFormationCampaign();
        } else {
            GroupStage::Forget();
        }
        ShowBoard();
    }

    void OnClickedChooseTeam(int team) override {
        if (!IsFoughtByTeams() || team == Param().team || GroupStage::HasWon(team)) return;
        Param().team = std::clamp(team, 0, Teams() - 1);
        OnToggleChooseTeam(Param().team);
    }

    void OnToggleChooseTeam(int) override {
        ShowBoard();
        UpdateEnemyPowerRating();
        popup->uISetupHero->LoadListHeroes();
        popup->uISetupHero->SortListHero();
        popup->uISetupHero->FollowBoard();
    }

    bool IsInOtherTeam(const BenchHero& hero) const override {
        if (!IsFoughtByTeams()) return false;
        if (std::ranges::count(HeroesOfWinners(), hero.config->id)) return true;
        return std::ranges::any_of(Store().listPlayerTeamCampaignBattle, [&](const auto& team) {
            return team.first != Param().team && std::ranges::any_of(*team.second, [&](const auto& one) {
                       return one.second.id == hero.config->id;
                   });
        });
    }

    /// A saved team takes this one's place, and its heroes leave the teams that still have to fight.
    void HandleOnSelectSubFormation(const Message& message) override {
        if (!IsFoughtByTeams()) return STBaseState::HandleOnSelectSubFormation(message);
        const FormationRef saved = SubFormations::Team(message.Data<int>());
        if (!saved) return;
        const std::vector<int> winners = HeroesOfWinners();
        if (std::ranges::any_of(
                *saved, [&](const auto& hero) { return std::ranges::count(winners, hero.second.id) > 0; }))
            return Tell("UI_HERO_ALREADY_IN_OTHER_TEAM");
        Store().SaveHeroSetupForTeamCampaign(Param().team, std::make_shared<Formation>(*saved));
        std::vector<FormationRef> others;
        for (const auto& [number, team] : Store().listPlayerTeamCampaignBattle)
            if (number != Param().team) others.push_back(team);
        TakeFromOthers(*saved, others);
        popup->flagChangedTeam = true;
        UnitLoader::LoadPlayerHeroes(Param(), true);
    }

    void HandleOnClickedBack() override {
        if (!IsFoughtByTeams() || GroupStage::Victories() == 0) return STBaseState::HandleOnClickedBack();
        UIManager::Instance().ShowMessage(
            Translate("UI_LEAVE_CAMPAIN_GROUP_STAGE"), "", nullptr, MessageBox::YesNo,
            [dialog = popup, state = popup->currentState](MessageBox::DialogResult answer) {
                if (answer != MessageBox::DialogResult::Yes || !dialog || dialog->currentState != state)
                    return;
                static_cast<STCampaignState&>(*state).GiveUp();
            });
    }

private:
    bool IsFoughtByTeams() const { return stage_ && stage_->IsSpecialStage(); }
    int Teams() const { return static_cast<int>(stage_->listEnemyIdGroupStage.size()); }

    void ShowBoard() {
        UnitLoader::LoadPlayerHeroes(Param(), false);
        UnitLoader::LoadEnemyFromCampaignStage(GameManager::GetCurrentStageId());
        popup->txtEnemyPowerRating->SetText(
            std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
        popup->pnlTeams->SetActive(IsFoughtByTeams());
        if (IsFoughtByTeams()) ShowTeams();
    }

    void ShowTeams() {
        Rows(popup->pnlTeams, Teams(), [&](int i, SetupTeamTab& tab) {
            tab.txtTeam->SetText(Translate("UI_TEAM") + " " + std::to_string(i + 1));
            tab.Mark->SetActive(i == Param().team);
            tab.Won->SetActive(GroupStage::HasWon(i));
            auto& tap = tab.Owner().GetOrAdd<Button>().onClick;
            tap.Clear();
            tap.Add([dialog = popup, i] { dialog->OnClickedChooseTeam(i); });
        });
    }

    /// Whoever leaves fights all teams again.
    void GiveUp() {
        GroupStage::Forget();
        STBaseState::HandleOnClickedBack();
    }

    const ConfigCampaignChapterRecord* stage_ = nullptr;
};

static const SetupState<STCampaignState> kState{GameMode::CAMPAIGN};

}  // namespace talvenor
