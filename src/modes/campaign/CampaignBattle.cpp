// The BattleMode of the campaign: how its battles are set up, started and reported.

#include <fmt/core.h>

#include <algorithm>
#include <cmath>
#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleReport.h"
#include "battle/flow/GroupStage.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/io/Preferences.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/values/FindBy.h"
#include "foundation/Utils.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STBaseState.h"
#include "heroes/team_setup/SetupTeamTab.h"
#include "heroes/team_setup/SubFormations.h"
#include "heroes/team_setup/UISetupHero.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/PlayerNotice.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/accounts/PlayFabJson.h"
#include "model/net/messages/CampaignMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/rules/GameUtils.h"
#include "modes/ModeSignals.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/RequestSender.h"
#include "ui/Confirm.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {
namespace {

using Battle = BattleReport::Battle;

/// Returns the heroes of the teams that have won already.
Formation HeroesOfWinners() {
    Formation heroes = kEmpty;
    for (const auto& [team, log] : GroupStage::Logs())
        if (log->isPlayerWin)
            for (const auto& hero : log->playerStatistics)
                if (hero) heroes[heroes.Count()] = {.id = hero->heroId};
    return heroes;
}

}  // namespace

/// Sets up the campaign's next stage. Some stages have several teams of enemies. The player needs a separate
/// team for each of them, and wins the stage when all these teams have won.
class STCampaignState : public STBaseState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        STBaseState::EnterState(dialog);
        const int stage = GameManager::GetCurrentStageId();
        stage_ = GameConfigManager::configCampaignChapter->GetConfigById(stage);
        popup->txtStage->SetText(Translate("UI_STAGE_NUMBER", GameUtils::GetStageName(stage)));
        if (NeedsSeveralTeams()) {
            Setup().team = GroupStage::NextTeam(Setup().team, Teams());
            // Heroes that have won don't fight again, even if the saved teams contain them.
            for (auto& [number, team] : Setup().teams)
                if (!GroupStage::HasWon(number)) Remove(HeroesOfWinners(), team);
        } else {
            GroupStage::Forget();
        }
        ShowBoard();
    }

    void OnClickedChooseTeam(int team) override {
        if (!NeedsSeveralTeams() || team == Setup().team || GroupStage::HasWon(team)) return;
        Setup().team = std::clamp(team, 0, Teams() - 1);
        OnToggleChooseTeam(Setup().team);
    }

    void OnToggleChooseTeam(int) override {
        ShowBoard();
        UpdateEnemyPowerRating();
        popup->uISetupHero->LoadListHeroes();
        popup->uISetupHero->RefreshNextFrame();
    }

    std::optional<int> OtherTeamOf(const BenchHero& hero) const override {
        const int id = hero.config->id;
        for (const auto& [number, log] : GroupStage::Logs())
            if (log->isPlayerWin && FindBy(log->playerStatistics, &BattleStatisticsHeroData::heroId, id))
                return number;
        for (const auto& [number, team] : Setup().teams)
            if (number != Setup().team &&
                std::ranges::any_of(team, [&](const auto& one) { return one.second.id == id; }))
                return number;
        return {};
    }

    void HandleOnClickedBack() override {
        if (!NeedsSeveralTeams() || GroupStage::Victories() == 0) return STBaseState::HandleOnClickedBack();
        Confirm(
            "UI_LEAVE_CAMPAIN_GROUP_STAGE", popup,
            [dialog = popup, state = popup->currentState] {
                if (dialog->currentState == state) static_cast<STCampaignState&>(*state).GiveUp();
            },
            "");
    }

    void SaveTeam(const Formation& team, Outcome saved) override {
        if (!NeedsSeveralTeams()) return STBaseState::SaveTeam(team, saved);
        SetupTeamCampaignFormationRequest request{
            .heroes = SubFormations::IdsOf(team),
            .powerRating = GameManager::instance->heroesManager->GetPlayerPowerRating(),
            .team = Setup().team,
            .teamHeroes = kEmpty};
        for (const auto& [number, one] : Setup().teams)
            request.teamHeroes[number] = SubFormations::IdsOf(one);
        AskOnce(std::move(request), saved);
    }

private:
    bool NeedsSeveralTeams() const { return stage_ && stage_->IsSpecialStage(); }
    int Teams() const { return static_cast<int>(stage_->listEnemyIdGroupStage.size()); }

    void ShowBoard() {
        UnitLoader::LoadPlayerHeroes(Setup(), NeedsSeveralTeams());
        UnitLoader::LoadEnemyFromCampaignStage(GameManager::GetCurrentStageId());
        popup->txtEnemyPowerRating->SetText(
            std::to_string(GameManager::instance->heroesManager->GetEnemyPowerRating()));
        popup->pnlTeams->SetActive(NeedsSeveralTeams());
        popup->objWinAllBattles->SetActive(NeedsSeveralTeams());
        if (NeedsSeveralTeams()) ShowTeams();
    }

    void ShowTeams() {
        Rows(popup->pnlTeams, Teams(), [&](int i, SetupTeamTab& tab) {
            tab.Show(i, i == Setup().team, GroupStage::HasWon(i),
                     [dialog = popup, i] { dialog->OnClickedChooseTeam(i); });
        });
    }

    /// Leaves the stage. The victories so far are forgotten, so the player has to fight all teams again.
    void GiveUp() {
        GroupStage::Forget();
        STBaseState::HandleOnClickedBack();
    }

    const ConfigCampaignChapterRecord* stage_ = nullptr;
};

namespace {

/// Returns the saved teams. Some stages need several teams.
BattleMode::SavedTeams SavedTeams(const ClientDataPlayer& me, const BattleSetup& setup) {
    const auto& saved = me.Data.KeyFormation.camp;
    const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(me.Statistic.Stage);
    if (!stage || !stage->IsSpecialStage()) return {{setup.team, SlotsOf(saved, &CampaignFormation::l)}};
    BattleMode::SavedTeams teams = kEmpty;
    for (int i = 0; i < static_cast<int>(stage->listEnemyIdGroupStage.size()); ++i)
        teams[i] = SlotsOf(saved ? saved->lt.Get(i) : nullptr, &ListTeamCampaign::teamCampaign);
    return teams;
}

void Begin(BattleSetup&, const BattleMode::Outcome& started) {
    const int stage = Me().Statistic.Stage;
    AskOnce(CampaignStageBeginRequest{.playerStage = stage}, started, [](auto&, auto& me) {
        GameAnalytic::CampaignStart(me.Statistic.Stage, Preferences::GetInt("retryCampaign"));
    });
}

// --- Reports to the server

/// Uploads the replay, so that other players can watch how the stage was won.
void UploadSampleReplay(const Battle& battle, int stage) {
    constexpr int kLastWithout = 400;
    if (stage > kLastWithout) BattleReport::UploadSampleReplay(battle, "ReplayCampaign", "Stage", stage);
}

void ReportToAnalytics(const FinishedBattle& battle, const CampaignStageCompletedResponse& answer,
                       int stage) {
    const Losses losses =
        Losses::Count("retryCampaign", answer.battleResult, &PlayerNotice::campaignFirstLose);
    if (answer.battleResult == BattleResult::LOSE) {
        losses.Report([=] { GameAnalytic::CampaignFirstLose(stage); },
                      [=] { GameAnalytic::CampaignDoubleLoseStreak(stage); },
                      [=] { GameAnalytic::CampaignTripleLoseStreak(stage); });
        return GameAnalytic::CampaignEnd(stage, BattleResult::LOSE, losses.before + 1, &Me(),
                                         BestHeroesOf(battle));
    }
    GameAnalytic::EarnVirtualCurrency(answer.giftPack, "campaign_completed_reward");
    GameAnalytic::CampaignEnd(stage, answer.battleResult, losses.before, &Me(), BestHeroesOf(battle));
    const int next = Me().Statistic.Stage;
    const auto* record = GameConfigManager::configCampaignChapter->GetConfigById(next);
    if (record && record->IsInterstitialStage()) GameAnalytic::CompleteChapter(next / 100);
    constexpr int kAfterTutorial = 105;
    if (next == kAfterTutorial) GameAnalytic::FinishTutorial();
}

void Report(BattleReport& report, const Battle& battle) {
    GameManager& game = *GameManager::instance;
    const int oldStage = game.OldStage = game.NextStage = GameManager::GetCurrentStageId();
    const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(oldStage);
    PopupResult::Param shown = BattleReport::ResultOf(battle);
    const bool isGroupStage = stage && stage->IsSpecialStage();
    if (isGroupStage) {
        battle->log->battleId = Utils::RandomLong();
        GroupStage::Note(battle->setup.team, battle->log);
        if (GroupStage::Victories() < static_cast<int>(stage->listEnemyIdGroupStage.size())) {
            UploadSampleReplay(battle, oldStage);
            return report.End(BattleReport::ShowResult(shown));
        }
        shown.logs = GroupStage::LogsByTeam();
        GroupStage::Forget();
    }
    report.Send(CampaignStageCompletedRequest{.result = battle->result},
                [=](CampaignStageCompletedResponse& answer, ClientDataPlayer& me) {
                    if (answer.battleResult == BattleResult::WIN) {
                        me.Statistic.Stage = GameManager::instance->NextStage = answer.newStage;
                        if (!isGroupStage) UploadSampleReplay(battle, oldStage);
                        Messages::Send(MessageType::OnCompletedCampaignStage, answer.newStage);
                    }
                    ReportToAnalytics(*battle, answer, oldStage);
                    PopupResult::Param result = shown;
                    result.result = answer.battleResult;
                    result.giftPack = answer.giftPack;
                    result.countPlayers = answer.countPlayerServer;
                    result.currentStage = GameManager::GetCurrentStageId();
                    return BattleReport::ShowResult(result);
                });
}

// --- The result dialog

/// After every fourth stage, tells the player what share of the server's players he has left behind.
void ShowRank(PopupResult& dialog) {
    constexpr int kFirst = 201, kEach = 4;
    const PopupResult::Param& shown = dialog.shown();
    if (shown.oldStage < kFirst || (shown.oldStage - 1) % kEach != 0 || shown.countPlayers < 1) return;
    if (!PlayFabClient::IsLoggedIn()) return;
    dialog.txt_result_info->SetText(" ");  // reserves the line, or the answer would move the buttons
    dialog.txt_result_info->Owner().SetActive(true);
    PlayFabClient::Ask(
        "GetLeaderboardAroundPlayer",
        {{"PlayFabId", Me().PlayerId}, {"StatisticName", Me().Statistic.KEY_STAGE()}, {"MaxResultsCount", 1}},
        [&dialog, visit = dialog.Visit(), players = shown.countPlayers](const PlayFabClient::Json& data,
                                                                        const PlayFabError& error) {
            const auto& rows = playfab::MemberOf(data, "Leaderboard");
            if (rows.empty()) return LogWarning("No rank to show: {}", error.ErrorMessage);
            if (!visit) return;
            const float share =
                1 - static_cast<float>(playfab::NumberOf(rows[0], "Position")) / static_cast<float>(players);
            const float percent = std::round(std::clamp(share, 0.0f, 0.9999f) * 10000) / 100;
            dialog.txt_result_info->SetText(
                fmt::format(fmt::runtime(Translate("UI_YOU_ARE_BETTER_THAN_PLAYERS")), percent));
        });
}

void OfferNextStage(PopupResult& dialog) {
    constexpr int kFirst = 300;  // until then the tutorial leads through the menu
    const auto& stages = *GameConfigManager::configCampaignChapter;
    const auto* stage = stages.GetConfigById(GameManager::GetCurrentStageId());
    if (!stage || stage->id < kFirst) return;
    const auto* won = stages.GetPrevStageFromCurrentId(stage->id);
    if (won && PopupResult::HasNewOffer(fmt::format("CHAPTER;{};{}", won->id / 100, won->id % 100))) return;
    if (!dialog.IsWon()) return dialog.OfferAnotherTry();
    if (!stage->IsInterstitialStage()) dialog.OfferNext("UI_NEXT_STAGE", {.gameMode = GameMode::CAMPAIGN});
}

BattleMode::EnemyDrops DropsOfStage() {
    const ConfigCampaignChapterRecord* stage = GameManager::instance->confCampaign;
    if (!stage) return {};
    // A stage with several teams gives its reward once the last team is beaten.
    const auto teams = static_cast<int>(stage->listEnemyIdGroupStage.size());
    if (stage->IsSpecialStage() && GroupStage::Victories() + 1 < teams) return {};
    return {stage->goldReward, stage->GetListItemReward()};
}

void ShowResult(PopupResult& dialog) {
    dialog.txtStage->Owner().SetActive(dialog.shown().oldStage > 0);
    if (dialog.IsWon()) dialog.ShowRecords();
    if (dialog.IsWon() && dialog.IsGroupStageGoingOn()) {
        const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(dialog.shown().oldStage);
        const auto teams = static_cast<int>(stage->listEnemyIdGroupStage.size());
        return PopupResult::Write(dialog.txt_result_info,
                                  Translate("UI_TEAMS_LEFT", teams - GroupStage::Victories()));
    }
    OfferNextStage(dialog);
    if (dialog.IsWon()) ShowRank(dialog);
}

const BattleMode kCampaign{{.mode = GameMode::CAMPAIGN,
                            .setupState = MakeState<STCampaignState>,
                            .savedTeams = SavedTeams,
                            .begin = Begin,
                            .scenery = ArenaManager::IDMapOfStage,
                            .enemyDrops = DropsOfStage,
                            .report = Report,
                            .showResult = ShowResult,
                            .menuMusic = "Music_Campaign_Menu",
                            .questNamePart = "CAMPAIGN",
                            .questGoals = {AchievementID::CompleteStage, AchievementID::CompleteChapter}}};

}  // namespace
}  // namespace talvenor
