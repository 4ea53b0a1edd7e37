#include "battle/flow/MatchReport.h"

#include "battle/GameManager.h"
#include "battle/flow/TeamBattles.h"
#include "data/Me.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/battle/PFBattleLogInfo.h"

namespace talvenor {

static std::shared_ptr<PFBattleLogInfo> LogWithoutFight(const BattleSetup& setup, int team) {
    auto log = std::make_shared<PFBattleLogInfo>(PFBattleLogInfo{.isPlayerWin = true,
                                                                 .playerStatistics = kEmpty,
                                                                 .opponentStatistics = kEmpty,
                                                                 .gameMode = setup.gameMode});
    for (const auto& [slot, info] : setup.teams.Get(team))
        if (const auto hero = Me().GetBattleHeroInfo(info.instanceId, setup.gameMode))
            log->playerStatistics.push_back(std::make_shared<BattleStatisticsHeroData>(
                BattleStatisticsHeroData{.heroId = hero->id,
                                         .level = hero->level,
                                         .tier = hero->tier,
                                         .division = hero->division}));
    return log;
}

void MatchReport::Note(BattleReport& report, const Battle& battle, const List<int64_t>& ids,
                       const std::function<bool(int team)>& hasEnemies,
                       void (*end)(BattleReport&, const Battle&)) {
    TeamBattles& match = *GameManager::instance->teamBattles;
    if (match.battleTeam < ids.Count()) battle->log->battleId = ids[match.battleTeam];
    BattleReport::UploadAsLastReplay(battle);
    match.lastTeamBattleLog.push_back(battle->log);
    match.countWinTeam += battle->result == BattleResult::WIN;
    match.StrTimeBattleTeam += std::to_string(battle->seconds) + ";";
    match.StrRoundResult += std::string(ToString(battle->result)) + ";";
    while (++match.battleTeam < TeamBattles::kTeams && !hasEnemies(match.battleTeam)) {
        match.lastTeamBattleLog.push_back(LogWithoutFight(battle->setup, match.battleTeam));
        ++match.countWinTeam;
    }
    if (match.battleTeam < TeamBattles::kTeams)
        return report.End([] {
            GameManager& game = *GameManager::instance;
            game.ResetToNextTeamBattle(game.teamBattles->battleTeam);
        });
    battle->rounds = match.lastTeamBattleLog;
    battle->result = match.countWinTeam * 2 > TeamBattles::kTeams ? BattleResult::WIN : BattleResult::LOSE;
    end(report, battle);
}

}  // namespace talvenor
