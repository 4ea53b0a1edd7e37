// The tournaments: all that battles ask about them.

#include <fmt/core.h>

#include <set>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/board/ChessManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/MatchReport.h"
#include "battle/flow/TeamBattles.h"
#include "battle/flow/UnitLoader.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STThreeTeamsState.h"
#include "heroes/team_setup/SubFormations.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PFHero.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/net/messages/FormationMessages.h"
#include "model/pvp/PvpRewards.h"
#include "net/api/Asking.h"
#include "platform/UICachedDataManager.h"

namespace talvenor {

/// Against the teams of another player, or to defend oneself.
class STTournamentState : public STThreeTeamsState {
public:
    void EnterState(PopupSetupTeam& dialog) override {
        TakeFromOthers(*Team(Current()), OtherTeams());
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

    void SaveTeam(const Formation&, Outcome saved) override {
        SetupTournamentRequest request{.team = kEmpty,
                                       .setupDefend = Param().isDefTeam,
                                       .isGrandTournament = Param().gameMode == GameMode::GRAND_TOURNAMENT};
        for (int i = 0; i < kTeams; ++i) request.team.push_back(SubFormations::IdsOf(*Team(i)));
        AskOnce(std::move(request), saved);
    }

private:
    static BattleSetup& Param() { return GameManager::setup; }

    int& Current() const override { return Param().team; }
    FormationRef Team(int number) const override { return Param().teams.Get(number); }
    bool IsAttack() const override { return !Param().opponentTeam.empty(); }
    void LoadBoard() override {
        UnitLoader::LoadPlayerHeroes(Param(), true);
        GameManager::instance->heroesManager->DestroyGameObjectByGameTag("Enemy");
        UnitLoader::LoadHeroesFromTeam(Param().opponentTeam, Param().team, "Enemy");
    }

    const char* Refusal() const {
        std::set<int> heroes;
        for (int i = 0; i < kTeams; ++i)
            for (const auto& [slot, hero] : *Team(i))
                if (!heroes.insert(hero.id).second) return "UI_DUPLICATE_HERO_IN_FORMATION";
        return HasEmptyTeam() ? "UI_DEFENSE_TEAM_CAN_NOT_BE_EMPTY" : nullptr;
    }
};

namespace {

using Battle = BattleReport::Battle;

std::vector<FormationRef> TeamsOf(const BattleSetup& setup) {
    return {setup.teams.Get(0), setup.teams.Get(1), setup.teams.Get(2)};
}

void Begin(const BattleMode::Outcome& started) {
    BattleSetup& param = GameManager::setup;
    if (param.opponentId == "bot") param.opponentName = "";  // the computer's teams have no name
    AskOnce(TournamentBeginRequest{.opponentId = param.opponentId,
                                   .opponentName = param.opponentName,
                                   .opponentLevel = param.opponentLevel,
                                   .opponentAvatar = param.opponentAvatar,
                                   .opponentFrame = param.opponentFrame},
            started, [](TournamentBeginResponse& answer, ClientDataPlayer& me) {
                param.team = 0;  // all three fight, from the first on
                UnitLoader::LoadPlayerHeroes(param, true);
                const auto& reward = me.Data.KeyReward.TournamentReward;
                if (answer.freeTicketUsed > 0 && reward) {
                    reward->freeTournamentTicketUsed = answer.freeTicketUsed;
                    reward->lastTimeUsedTournamentTicket = UtcTime::Now();
                }
                TeamBattles& battles = *GameManager::instance->teamBattles;
                battles.ForgetCourse();
                battles.tournamentBattleId = answer.tournamentBattleId;
                battles.LastPlayerTP = me.Statistic.TournamentPoint;
                GameAnalytic::TournamentStart(TeamsOf(GameManager::setup), me.Statistic.TournamentPoint,
                                              param.opponentTournamentPoint);
            });
}

BattleStatisticsHeroData Unfought(const ClientDataPlayer& me, const ItemInstance& hero,
                                  const ConfigHeroRecord& record) {
    return {.heroId = record.id,
            .level = me.GetLevelHero(hero),
            .tier = PFHero::GetTier(hero, record.GetHeroRarity()),
            .division = PFHero::GetDivision(hero)};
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
                                                match.StrRoundResult, TeamsOf(battle->setup),
                                                match.LastPlayerTP, battle->setup.opponentTournamentPoint);
                    UICachedDataManager::cachedListBattleLogInfo = logs;
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    // What the rival wins or loses by it the server keeps to itself.
                    result.pointResult = {answer.playerNewTP, answer.playerTPChanged,
                                          battle->setup.opponentTournamentPoint};
                    result.logs = logs;
                    return BattleReport::ShowResult(result);
                });
}

void Report(BattleReport& report, const Battle& battle) {
    const List<HeroTeam>& enemies = battle->setup.opponentTeam;
    const auto hasEnemies = [&](int team) { return team < enemies.Count() && !enemies[team].empty(); };
    const auto ids = GameManager::instance->teamBattles->tournamentBattleId;
    MatchReport::Note(report, battle, ids, hasEnemies, Unfought, ReportMatch);
}

void ShowResult(PopupResult& dialog) {
    const PopupResult::Param& shown = dialog.shown();
    dialog.BringNothing();
    dialog.btn_stat->Owner().SetActive(false);  // each battle has its own
    dialog.ShowPoints();
    dialog.ShowRecords();
    if (dialog.IsWon() && shown.battle)
        PopupResult::Write(dialog.txt_gladiCoin_gain,
                           fmt::format("{:+}/h", shown.pointResult.playerPointChanged));
}

const BattleMode kTournament{{.mode = GameMode::TOURNAMENT,
                              .setupState = MakeState<STTournamentState>,
                              .begin = Begin,
                              .scenery = ArenaManager::IDMapColiseum,
                              .isAgainstPlayer = true,
                              .hasWayOut = false,
                              .report = Report,
                              .showResult = ShowResult,
                              .wayBack = {UIDialogName::PopupTournament}}};

/// Fought on the battle server, and only watched here.
const BattleMode kGrandTournament{{.mode = GameMode::GRAND_TOURNAMENT,
                                   .setupState = MakeState<STTournamentState>,
                                   .scenery = ArenaManager::IDMapColiseum,
                                   .isAgainstPlayer = true,
                                   .hasWayOut = false,
                                   .wayBack = {UIDialogName::PopupGrandTournament}}};

}  // namespace
}  // namespace talvenor
