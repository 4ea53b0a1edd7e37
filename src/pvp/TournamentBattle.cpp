// The BattleModes of the tournaments: how their battles are set up, started and reported.

#include <fmt/core.h>

#include <algorithm>
#include <set>
#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/MatchReport.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Translate.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STThreeTeamsState.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/data/ClientDataPlayer.h"
#include "model/heroes/SavedTeams.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/pvp/GrandTournament.h"
#include "model/pvp/PvpRewards.h"
#include "net/api/RequestSender.h"
#include "social/League.h"

namespace talvenor {

/// Sets up the three teams against another player's, or for the player's own defence.
class STTournamentState : public STThreeTeamsState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        RemoveFromOtherTeams(Setup().Team());
        STThreeTeamsState::EnterState(dialog);
        popup->txtStage->SetText(OpponentName());
    }

    std::string Advice() const override {
        return Setup().gameMode == GameMode::GRAND_TOURNAMENT
                   ? Translate("UI_GRAND_TOURNAMENT_RULES", kGrandTournamentLevel)
                   : "";
    }

    // --- Saving the teams

    /// Each defending team has to fight, so none may be empty. Attacking teams can be set up one by one.
    bool IsTeamMissing() const override {
        return Setup().isDefTeam ? HasEmptyTeam() : STThreeTeamsState::IsTeamMissing();
    }
    void OnClickedSaveSubFormation() override {
        if (const char* refusal = Refusal()) return ShowFloatingText(refusal);
        STBaseState::OnClickedSaveSubFormation();
    }
    void OnSaveSubFormationResult(bool result) override {
        if (!result) return ShowFloatingText("UI_SAVE_FORMATION_FAILED");
        ShowFloatingText("UI_DEFENSE_TEAM_UPDATED", FloatingType::OK);
        popup->CloseDialog();
    }

    void SaveTeam(const Formation&, Outcome saved) override {
        SetupTournamentRequest request{.team = kEmpty,
                                       .setupDefend = Setup().isDefTeam,
                                       .isGrandTournament = Setup().gameMode == GameMode::GRAND_TOURNAMENT};
        for (const auto& [number, team] : Setup().teams) request.team.push_back(SubFormations::IdsOf(team));
        AskOnce(std::move(request), saved);
    }

private:
    bool IsAttack() const override { return !Setup().opponentTeam.empty(); }
    void LoadBoard() override {
        UnitLoader::LoadPlayerHeroes(Setup(), !isLeaving);
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadHeroesFromTeam(Setup().opponentTeam, Setup().team, "Enemy");
    }

    const char* Refusal() const {
        std::set<int> heroes;
        for (const auto& [number, team] : Setup().teams)
            for (const auto& [slot, hero] : team)
                if (!heroes.insert(hero.id).second) return "UI_DUPLICATE_HERO_IN_FORMATION";
        return HasEmptyTeam() ? "UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY" : nullptr;
    }
};

namespace {

using Battle = BattleReport::Battle;

BattleMode::SavedTeams SavedTeams(const ClientDataPlayer& me, const BattleSetup& setup) {
    const KeyFormation& saved = me.Data.KeyFormation;
    const bool isGrand = setup.gameMode == GameMode::GRAND_TOURNAMENT;
    const auto three = isGrand || setup.isDefTeam ? saved.TournamentDefence(isGrand)
                       : saved.tournament         ? saved.tournament->atkTeam
                                                  : List<Map<int, Text>>();
    BattleMode::SavedTeams teams = kEmpty;
    for (int i = 0; i < TeamBattles::kTeams; ++i) teams[i] = i < three.Count() ? three[i] : Map<int, Text>();
    return teams;
}

void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    AskOnce(TournamentBeginRequest{.opponentId = setup.opponentId,
                                   .opponentName = setup.opponentName,
                                   .opponentLevel = setup.opponentLevel,
                                   .opponentAvatar = setup.opponentAvatar,
                                   .opponentFrame = setup.opponentFrame},
            started, [fought = setup](TournamentBeginResponse& answer, ClientDataPlayer& me) {
                const auto& reward = me.Data.KeyReward.TournamentReward;
                if (answer.freeTicketUsed > 0 && reward) {
                    reward->freeTournamentTicketUsed = answer.freeTicketUsed;
                    reward->lastTimeUsedTournamentTicket = UtcTime::Now();
                }
                TeamBattles& battles = *GameManager::instance->teamBattles;
                battles.ClearResults();
                battles.tournamentBattleId = answer.tournamentBattleId;
                battles.LastPlayerTP = me.Statistic.TournamentPoint;
                GameAnalytic::TournamentStart(fought.teams, me.Statistic.TournamentPoint,
                                              fought.opponentTournamentPoint);
            });
}

void ReportMatch(BattleReport& report, const Battle& battle) {
    const auto logs = GameManager::instance->teamBattles->lastTeamBattleLog;
    report.Send(TournamentCompletedRequest{.result = battle->result,
                                           .playerStatisticsTeam1 = logs[0]->playerStatistics,
                                           .opponentStatisticsTeam1 = logs[0]->opponentStatistics,
                                           .playerStatisticsTeam2 = logs[1]->playerStatistics,
                                           .opponentStatisticsTeam2 = logs[1]->opponentStatistics,
                                           .playerStatisticsTeam3 = logs[2]->playerStatistics,
                                           .opponentStatisticsTeam3 = logs[2]->opponentStatistics},
                [battle, logs](TournamentCompletedResponse& answer, ClientDataPlayer&) {
                    const TeamBattles& match = *GameManager::instance->teamBattles;
                    GameAnalytic::TournamentEnd(answer.battleResult, match.StrTimeBattleTeam,
                                                match.StrRoundResult, battle->setup.teams, match.LastPlayerTP,
                                                battle->setup.opponentTournamentPoint);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    // The server doesn't tell the opponent's points, but the winner takes the loser's place.
                    const int gained = std::max(answer.playerTPChanged, 0);
                    result.pointResult = {
                        answer.playerNewTP, answer.playerTPChanged,
                        gained ? answer.playerNewTP - gained : battle->setup.opponentTournamentPoint,
                        -gained};
                    return BattleReport::ShowResult(result);
                });
}

void Report(BattleReport& report, const Battle& battle) {
    const List<HeroTeam>& enemies = battle->setup.opponentTeam;
    const auto hasEnemies = [&](int team) { return team < enemies.Count() && !enemies[team].empty(); };
    const auto ids = GameManager::instance->teamBattles->tournamentBattleId;
    MatchReport::Note(report, battle, ids, hasEnemies, ReportMatch);
}

void ShowResult(PopupResult& dialog) {
    const PopupResult::Param& shown = dialog.shown();
    dialog.HideRewards();
    dialog.btn_stat->Owner().SetActive(false);  // each battle has its own statistics
    dialog.ShowPoints([](int points) {
        const auto league = League::Of(points);
        return league ? league->name : std::string();
    });
    dialog.ShowRecords();
    const auto won = std::ranges::count_if(shown.logs, [](const auto& log) { return log->isPlayerWin; });
    if (!shown.logs.empty())  // a replay has only one round
        PopupResult::Write(dialog.txt_result_info, fmt::format("{}:{}", won, shown.logs.Count() - won));
    if (dialog.IsWon() && shown.pointResult.playerNewPoint > 0)
        PopupResult::Write(dialog.txt_gladiCoin_gain,
                           fmt::format("{:+}/h", shown.pointResult.playerPointChanged));
}

const BattleMode kTournament{{.mode = GameMode::TOURNAMENT,
                              .setupState = MakeState<STTournamentState>,
                              .savedTeams = SavedTeams,
                              .begin = Begin,
                              .scenery = ArenaManager::IDMapColiseum,
                              .hasRounds = true,
                              .showsRound = true,
                              .canLeave = false,
                              .report = Report,
                              .showResult = ShowResult,
                              .returnDialogs = {UIDialogName::PopupTournament}}};

/// The battles of the grand tournament are fought on the battle server. Players only watch them.
const BattleMode kGrandTournament{{.mode = GameMode::GRAND_TOURNAMENT,
                                   .setupState = MakeState<STTournamentState>,
                                   .savedTeams = SavedTeams,
                                   .scenery = ArenaManager::IDMapColiseum,
                                   .hasRounds = true,
                                   .showsRound = true,
                                   .canLeave = false,
                                   .returnDialogs = {UIDialogName::PopupGrandTournament}}};

}  // namespace
}  // namespace talvenor
