// The campaign and the towers.

#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/flow/BattleReports.h"
#include "battle/flow/GroupStage.h"
#include "config/ConfigCampaignChapter.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFLogEvent.h"
#include "data/PlayerNotice.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "foundation/Utils.h"
#include "net/messages/CampaignMessages.h"

namespace talvenor {
namespace {

using Battle = BattleReport::Battle;

/// Others may watch how somebody has come that far.
constexpr int kLastWithoutReplay = 400, kLastFloorWithoutReplay = 50;

// The event and the place are kept as bare pointers until the callback runs. Callers pass string
// literals, which live as long as the program; the text of a temporary string would be gone by
// then.
void KeepReplay(const Battle& battle, int64_t id, const char* event, const char* place, int number) {
    BattleReport::UploadReplay(battle, id, [=] {
        PFLogEvent::Write(event, {{place, std::to_string(number)},
                                  {"ReplayId", std::to_string(id)},
                                  {"Time", std::to_string(battle->seconds)}});
        BattleReport::SendLog("Replay", id);
    });
}

}  // namespace

void BattleReports::RequestCampaignCompleted(BattleReport& report, const Battle& battle) {
    GameManager& game = *GameManager::instance;
    // The assignments run from right to left, so NextStage, OldStage and the local copy all get
    // the current stage. A win moves NextStage on later, while a defeat leaves it here. The local
    // copy is what the answer's handler uses.
    const int oldStage = game.OldStage = game.NextStage = GameManager::GetCurrentStageId();
    const auto* stage = GameConfigManager::configCampaignChapter->GetConfigById(oldStage);
    PopupResult::Param shown = BattleReport::ResultOf(battle);
    // A stage without a config record counts as an ordinary one and goes straight to the server.
    const bool isGroupStage = stage && stage->IsSpecialStage();
    if (isGroupStage) {
        // The id is set before the log is noted, so the group's list and the replay share it.
        battle->log->battleId = Utils::RandomLong();
        GroupStage::Note(battle->setup.team, battle->log);
        // With three entries in the list, one or two victories show the result and stop here,
        // without a word to the server. At three the code goes on to the request.
        if (GroupStage::Victories() < static_cast<int>(stage->listEnemyIdGroupStage.size())) {
            // Stage 400 leaves no replay, stage 401 is the first that does.
            if (oldStage > kLastWithoutReplay)
                KeepReplay(battle, battle->log->battleId, "ReplayCampaign", "Stage", oldStage);
            return report.End(BattleReport::ShowResult(shown));
        }
        // The logs are taken over for the popup before the group is forgotten.
        shown.teamCampaignLogs = GroupStage::Logs();
        GroupStage::Forget();
    }
    report.Send(
        CampaignStageCompletedRequest{.result = battle->result},
        [=](CampaignStageCompletedResponse& answer, ClientDataPlayer& me) {
            // From here on the server's verdict counts, not battle->result, for the losses as for
            // the popup.
            const Losses losses =
                CountLosses("retryCampaign", answer.battleResult, &PlayerNotice::campaignFirstLose);
            if (answer.battleResult == BattleResult::WIN) {
                me.Statistic.Stage = GameManager::instance->NextStage = answer.newStage;
                // An ordinary stage draws its replay id here, at the win. A group battle has had
                // one since it was noted.
                if (oldStage > kLastWithoutReplay && !isGroupStage)
                    KeepReplay(battle, Utils::RandomLong(), "ReplayCampaign", "Stage", oldStage);
                Messages::Send(MessageType::OnCompletedCampaignStage, answer.newStage, GameManager::instance);
            }
            BattleAnalytics::CampaignEnded(*battle, answer.battleResult, answer.giftPack, oldStage, losses);
            // What a lambda captures by value is const, so the prepared parameters are copied
            // before the answer is written into them.
            PopupResult::Param result = shown;
            result.result = answer.battleResult;
            result.giftPack = answer.giftPack;
            result.countPlayers = answer.countPlayerServer;
            result.currentStage = GameManager::GetCurrentStageId();
            return BattleReport::ShowResult(result);
        });
}

void BattleReports::RequestTowerCompleted(BattleReport& report, const Battle& battle) {
    report.Send(TowerCompletedRequest{.result = battle->result}, [=](TowerCompletedResponse& answer,
                                                                     ClientDataPlayer& me) {
        const TowerRace tower = battle->setup.towerRace;
        // The level is read before a win replaces it with nextTower. The replay and the analytics
        // must name the floor that was fought on. Floor 50 leaves no replay, floor 51 does.
        const int level = me.Statistic.GetTowerLevelByRace(tower);
        if (answer.battleResult == BattleResult::WIN) {
            me.Statistic.SetTowerLevelByRace(tower, answer.nextTower);
            if (level > kLastFloorWithoutReplay)
                KeepReplay(battle, Utils::RandomLong(), "ReplayTower", "TowerLevel", level);
        }
        // Towers of a single race report Losses as they are by default; retries are counted for
        // the Normal tower alone.
        Losses losses;
        if (tower == TowerRace::Normal)
            losses = CountLosses("retryTower", answer.battleResult, &PlayerNotice::towerFirstLose);
        BattleAnalytics::TowerEnded(*battle, answer.battleResult, answer.giftPack, level, losses);
        PopupResult::Param result = BattleReport::ResultOf(battle);
        result.result = answer.battleResult;
        result.giftPack = answer.giftPack;
        return BattleReport::ShowResult(result);
    });
}

}  // namespace talvenor
