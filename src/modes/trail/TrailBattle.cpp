// The BattleMode of the trail of ascension: how its battles are set up, started and reported.

#include "modes/trail/TrailBattle.h"

#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleReport.h"
#include "data/Me.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "foundation/Utils.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STFightState.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/config/ConfigTrailAscension.h"
#include "model/config/GameConfigManager.h"
#include "model/modes/TrailAscensionInfo.h"
#include "model/net/messages/TrailAscensionMessages.h"
#include "modes/trail/AscensionConditions.h"
#include "modes/trail/AscensionTeam.h"
#include "modes/trail/MyTrail.h"
#include "modes/trail/TSQuestValidation.h"
#include "net/api/RequestSender.h"
#include "platform/GameAnalytic.h"
#include "ui/UIDialogManager.h"

namespace talvenor {

void SetUpTrailBattle(int floor, const Text& playerToHelp) {
    const auto* enemies = GameConfigManager::ConfigTrailAscension->GetEnemyInfoByFloor(floor);
    if (!enemies) return;
    BattleSetup param{
        .gameMode = GameMode::TRAIL_ASCENSION, .floorTrailAscension = floor, .playerIdToHelp = playerToHelp};
    for (const auto& [place, enemy] : AscensionTeam(*enemies)) param.listEnemies.push_back(enemy);
    UIDialogManager::Instance().HideAllActiveDialogs();
    PopupSetupTeam::Open(std::move(param));
}

/// Sets up the fight for a floor of the trail.
class STTrailAscensionState : public STFightState {
    std::string Title() const override { return Translate("UI_FLOOR_NAME", Setup().floorTrailAscension); }
    /// Names the conditions of the chests that the player hasn't earned yet. They don't count for a player
    /// who helps a friend.
    std::string Advice() const override {
        const int floor = Setup().floorTrailAscension;
        const auto* info = GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(floor);
        std::string conditions;
        if (!info || !Setup().playerIdToHelp.empty()) return conditions;
        for (const AscensionReward& reward : info->rewards)
            if (reward.typeReward != 0 && !MyTrail()->IsEarned(floor, reward.typeReward))
                conditions += (conditions.empty() ? "" : "\n") + GetStringQuestCondition(reward);
        return conditions;
    }
};

namespace {

using Battle = BattleReport::Battle;

void Begin(BattleSetup& setup, const BattleMode::Outcome& started) {
    const int floor = setup.floorTrailAscension;
    AskOnce(TrailAscensionStartBattleRequest{.floor = floor, .isHelp = !setup.playerIdToHelp.empty()},
            started, [floor](auto&, ClientDataPlayer& me) {
                TSQuestValidation::Instance().InitQuestCondition(floor);
                GameAnalytic::AscensionTrialFloorStart(floor, me.Statistic.Stage, me.Statistic.Server);
            });
}

void Report(BattleReport& report, const Battle& battle) {
    const ClientDataPlayer& me = Me();
    const int floor = battle->setup.floorTrailAscension;
    const Text helped = battle->setup.playerIdToHelp;
    const auto& trail = me.Data.KeyTrailAscension.info;
    const bool isFirstTime = trail && floor >= trail->currentFloorUnlocked;

    // The log is shown to the player who asked for help, so this player is the opponent in it.
    PFBattleLogInfo& log = *battle->log;
    log.battleId = Utils::RandomLong();
    log.opponentId = me.Profile.playfabId;
    log.opponentName = me.Profile.DisplayName();
    log.opponentLevel = me.Statistic.Level;
    log.avatar = me.Statistic.Avatar;
    log.frame = me.Statistic.Frame;
    report.Send(TrailAscensionCompletedBattleRequest{.result = battle->result,
                                                     .floor = floor,
                                                     .completedQuest = TSQuestValidation::questCompleted,
                                                     .logInfo = battle->log,
                                                     .playerBeHelp = helped},
                [=](TrailAscensionCompletedBattleResponse& answer, ClientDataPlayer& player) {
                    if (battle->result == BattleResult::WIN && helped.empty() && isFirstTime)
                        GameManager::instance->trialAscensionJustCompletedFloor = floor;
                    GameAnalytic::AscensionTrialFloorEnd(floor, battle->result, player.Statistic.Stage,
                                                         player.Statistic.Server);
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.isRefundHelp = answer.isRefund;
                    result.isHelpSuccess = !helped.empty();
                    result.listTSQuestCompleted = answer.listQuestCompleted.Get(floor);
                    BattleReport::UploadReplay(battle, battle->log->battleId);
                    return BattleReport::ShowResult(result);
                });
}

void ShowResult(PopupResult& dialog) {
    if (!dialog.IsWon()) return;
    const PopupResult::Param& shown = dialog.shown();
    dialog.tsRefundContent->Owner().SetActive(shown.isRefundHelp);
    dialog.tsHelpSuccessContent->Owner().SetActive(shown.isHelpSuccess);
    if (shown.isHelpSuccess) return;  // conditions don't count when helping a friend
    List<int> done = shown.listTSQuestCompleted;
    if (!done.Contains(0)) done.push_back(0);  // to win is a condition, too
    const AscensionRewardInfo* floor =
        GameConfigManager::ConfigTrailAscension->GetListRewardsByFloor(shown.floor);
    if (!floor) return;
    std::vector<std::pair<std::string, bool>> conditions;
    for (const AscensionReward& reward : floor->rewards)
        if (std::string text = GetStringQuestCondition(reward); !text.empty())
            conditions.emplace_back(std::move(text), done.Contains(reward.typeReward));
    dialog.tsQuestContent->SetActive(!conditions.empty());
    Rows(dialog.tsQuestContent, conditions.size(), [&](int i, ResultConditionRow& row) {
        row.txtCondition->SetText(conditions[i].first);
        row.imgDone->SetActive(conditions[i].second);
    });
}

const BattleMode kTrail{{.mode = GameMode::TRAIL_ASCENSION,
                         .setupState = MakeState<STTrailAscensionState>,
                         .begin = Begin,
                         .scenery = ArenaManager::IDMapTower,
                         .report = Report,
                         .showResult = ShowResult,
                         .returnDialogs = {UIDialogName::PopupEvents, UIDialogName::PopupTrailAscension},
                         .isLogForOthers = true}};

}  // namespace
}  // namespace talvenor
