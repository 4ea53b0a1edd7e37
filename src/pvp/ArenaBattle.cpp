// The BattleMode of the arena: how its battles are set up, started and reported.

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BattleReport.h"
#include "engine/time/After.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupResult.h"
#include "items/Claim.h"
#include "items/ItemDetail.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/data/ClientDataPlayer.h"
#include "model/data/PlayerNotice.h"
#include "model/net/messages/ArenaMessages.h"
#include "model/pvp/PvpRewards.h"
#include "net/api/RequestSender.h"
#include "pvp/STArenaState.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Battle = BattleReport::Battle;

void Name(int heroId, GameAnalytic::Ids& heroes) {
    if (const auto* record = GameConfigManager::configHero->GetConfigRecordById(heroId))
        heroes.push_back(record->catalogId);
}

void BeginArena(BattleSetup& setup, const BattleMode::Outcome& started) {
    GameAnalytic::Ids heroes = kEmpty;
    for (const auto& [slot, hero] : setup.Team()) Name(hero.id, heroes);
    AskOnce(ArenaBeginRequest{.opponentId = setup.opponentId,
                              .opponentName = setup.opponentName,
                              .opponentLevel = setup.opponentLevel,
                              .opponentAvatar = setup.opponentAvatar,
                              .isRevenge = setup.isRevenge,
                              .battleId = setup.battleId,
                              .opponentFrame = setup.opponentFrame},
            started,
            [heroes, points = setup.opponentLadderPoint, isRevenge = setup.isRevenge](
                ArenaBeginResponse& answer, ClientDataPlayer& me) {
                const auto& reward = me.Data.KeyReward.ArenaReward;
                if (answer.freeTicketUsed > 0 && reward) {
                    reward->freeArenaTicketUsed = answer.freeTicketUsed;
                    reward->lastTimeUsedArenaTicket = UtcTime::Now();
                }
                if (!isRevenge) GameAnalytic::ArenaStart(heroes, me.Statistic.LadderPoint, points);
            });
}

void ReportToAnalytics(const FinishedBattle& battle, const ArenaCompletedResponse& answer) {
    const Losses losses = Losses::Count("retryArena", answer.battleResult, &PlayerNotice::arenaFirstLose);
    if (answer.battleResult == BattleResult::LOSE)
        losses.Report(GameAnalytic::ArenaFirstLose, GameAnalytic::ArenaDoubleLoseStreak,
                      GameAnalytic::ArenaTripleLoseStreak);
    else
        GameAnalytic::EarnVirtualCurrency(answer.giftPack, "arena_win_reward");
    if (battle.setup.isRevenge) return;
    GameAnalytic::Ids heroes = kEmpty;
    for (const FinishedBattle::Unit& unit : battle.units)
        if (unit.isPlayer) Name(unit.heroId, heroes);
    GameAnalytic::ArenaEnd(answer.battleResult, battle.seconds, heroes, answer.playerNewLP,
                           answer.opponentNewLP, BestHeroesOf(battle));
}

void ReportArena(BattleReport& report, const Battle& battle) {
    report.Send(ArenaCompletedRequest{.result = battle->result,
                                      .playerStatistics = battle->log->playerStatistics,
                                      .opponentStatistics = battle->log->opponentStatistics},
                [battle](ArenaCompletedResponse& answer, ClientDataPlayer&) {
                    ReportToAnalytics(*battle, answer);
                    battle->log->battleId = answer.battleId;
                    BattleReport::UploadAsLastReplay(battle);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.result = answer.battleResult;
                    result.giftPack = answer.giftPack;
                    result.pointResult = {answer.playerNewLP, answer.playerLPChanged, answer.opponentNewLP,
                                          answer.opponentLPChanged};
                    return BattleReport::ShowResult(result);
                });
}

void ShowArenaResult(PopupResult& dialog) {
    dialog.HideRewards();
    dialog.ShowPoints();
    dialog.ShowQuests();
    const auto& reward = dialog.shown().giftPack;
    if (reward && !MakeItemDetails(*reward).empty())
        After(0.5f, &dialog, [reward] { Claim::ShowReward({.rewards = reward}); });
}

const BattleMode kArena{{.mode = GameMode::ARENA,
                         .setupState = MakeState<STArenaState>,
                         .begin = BeginArena,
                         .scenery = ArenaManager::IDMapColiseum,
                         .canLeave = false,
                         .report = ReportArena,
                         .showResult = ShowArenaResult,
                         .returnDialogs = {UIDialogName::PopupArena},
                         .questNamePart = "ARENA",
                         .questGoals = {AchievementID::WinArena, AchievementID::PeakArenaPoint}}};

}  // namespace
}  // namespace talvenor
