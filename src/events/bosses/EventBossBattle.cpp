// The BattleModes of the events' bosses: how their battles are set up, started and reported.

#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BossReport.h"
#include "battle/flow/UnitLoader.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "engine/ui/Label.h"
#include "engine/values/OrEmpty.h"
#include "events/EventSignals.h"
#include "events/EventTimes.h"
#include "heroes/abilities/TranquiBoss.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/PopupSetupTeam.h"
#include "heroes/team_setup/STFightState.h"
#include "items/PopupConfirmReward.h"
#include "model/battle/BossBattleLog.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventBoss.h"
#include "model/net/messages/BossMessages.h"
#include "net/api/RequestSender.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Sets up a fight against an event's boss.
class STEventBossState : public STFightState {
    /// The world boss weakens two classes, which change every few days.
    std::string Advice() const override {
        if (Boss().mode == GameMode::NAGA_BOSS) return Translate("UI_NAGA_QUEEN_CHALLENGE_INFO");
        const char* aura = Boss().mode == GameMode::WORLD_BOSS
                               ? EventBoss::AuraTextKey(TranquiBossAuraAction::GetBossPhaseIndex())
                               : nullptr;
        return aura ? Translate(aura) : "";
    }
    void LoadEnemies() override {
        UnitLoader::LoadBoss(Boss().bossId);
        Setup().opponentName = Title();
    }
    std::string Title() const override { return Translate(Boss().name); }
    static const EventBoss& Boss() { return EventBoss::Of(Setup().gameMode); }
};

namespace {

using Battle = BattleReport::Battle;

template <class Log>
std::shared_ptr<Log> LogOf(const FinishedBattle& battle, const BossRewardTable& rewards) {
    auto log = BossReport::LogOf<Log>(battle);
    if (const auto* tier = rewards.GetConfigByPercentDealt(battle.boss->percent)) log->itemGot = tier->amount;
    return log;
}

/// Shows the result. A player who has hardly hurt the boss gets nothing, which counts as a defeat.
BattleReport::Ending ShowResult(const Battle& battle, const std::shared_ptr<GiftPack>& gift) {
    if (!gift || gift->IsEmpty()) {
        battle->result = BattleResult::LOSE;
        battle->log->isPlayerWin = false;  // the replay must show a defeat, too
    }
    return BattleReport::ShowResult(BossReport::VictoryOf(battle, gift));
}
void ExplainMissingReward(PopupResult& dialog) {
    if (dialog.IsWon()) return;
    if (dialog.shown().battle)  // a replay doesn't know what the damage was worth
        PopupResult::Write(dialog.txt_result_info, Translate("UI_BOSS_NO_REWARD"));
    dialog.ShowQuests();
}

const BossRewardTable& RewardsOfWorldBoss() { return *GameConfigManager::ConfigWorldBossReward; }
const BossRewardTable& RewardsOfLunarBoss() { return *GameConfigManager::ConfigLunarBossReward; }
const BossRewardTable& RewardsOfNagaBoss() { return *GameConfigManager::ConfigNagaBossReward; }

// --- The world boss. The server knows the boss by the text key of its name.

void BeginWorldBoss(BattleSetup&, const BattleMode::Outcome& started) {
    AskOnce(WorldBossStartBattleRequest{.bossName = "UI_DAKR_KNIGHT"}, started);
}

void ReportWorldBoss(BattleReport& report, const Battle& battle) {
    if (!BossReport::HasBoss(*battle)) return;
    const auto log = LogOf<EventWorldBossLog>(*battle, RewardsOfWorldBoss());
    report.Send(WorldBossBattleCompleteRequest{.percentDealt = battle->boss->percent, .battleLog = log},
                [=](WorldBossBattleCompleteResponse& answer, ClientDataPlayer&) {
                    BattleReport::UploadReplay(battle, log->battleId);
                    Messages::Send(MessageType::OnUpdateWorldBossReward);
                    return ShowResult(battle, answer.gift);
                });
}

const BattleMode kWorldBoss{
    {.mode = GameMode::WORLD_BOSS,
     .setupState = MakeState<STEventBossState>,
     .begin = BeginWorldBoss,
     .shareRewards = RewardsOfWorldBoss,
     .canLeave = false,
     .report = ReportWorldBoss,
     .showResult = ExplainMissingReward,
     .returnDialogs = {UIDialogName::PopupEvents, UIDialogName::PopupEventWorldBossInfo}}};

// --- Bosses whose reward can be refused for another try

/// Starts another try instead of taking the reward. The damage of this fight then counts for nothing.
void FightAgain(GameMode mode) {
    GameManager::instance->ResetGame(GameMode::NONE);
    UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
    PopupSetupTeam::Open({.gameMode = mode});
    After(3 * Clock::FrameTime(), [mode] {
        Messages::Send(mode == GameMode::NAGA_BOSS ? MessageType::OnRetryNagaBoss
                                                   : MessageType::OnRetryLunarBoss);
    });
}

/// Asks the server what the damage is worth. Then the player takes the reward or fights again.
template <class Complete, class Confirm>
void OfferReward(BattleReport& report, const Battle& battle, auto log) {
    report.Send(
        Complete{.percentDealt = battle->boss->percent},
        [&report, battle, log](typename Complete::Answer& answer, ClientDataPlayer&) -> BattleReport::Ending {
            const auto confirm = [&report, battle, log, gift = answer.gift] {
                report.Send(Confirm{.gift = gift, .battleLog = log},
                            [=](typename Confirm::Answer&, ClientDataPlayer&) -> BattleReport::Ending {
                                BattleReport::UploadReplay(battle, log->battleId);
                                return [=] {
                                    ShowResult(battle, gift)();
                                    UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
                                };
                            });
            };
            return [battle, confirm, gift = answer.gift] {
                OpenDialog<PopupConfirmReward>(
                    {.giftPack = OrEmpty(gift),
                     .labelNegative = Translate("UI_RETRY"),
                     .labelPositive = Translate("UI_CONFIRM"),
                     .OnNegative =
                         [battle, confirm] {
                             const GameMode mode = battle->setup.gameMode;
                             if (EventTimes::SecondsTo(EventTimes::EndOfDrops(EventBoss::Of(mode).event)) > 0)
                                 return FightAgain(mode);
                             ShowFloatingText("UI_CHALLENGE_HAD_ENDED");
                             confirm();  // or else the player would give up the reward for nothing
                         },
                     .OnPositive = confirm});
            };
        });
}

void BeginLunarBoss(BattleSetup&, const BattleMode::Outcome& started) {
    AskOnce(LunarBossStartBattleRequest{.bossId = kDarkKnight, .bossName = "UI_DAKR_KNIGHT"}, started);
}

void ReportLunarBoss(BattleReport& report, const Battle& battle) {
    if (BossReport::HasBoss(*battle))
        OfferReward<LunarBossCompleteBattleRequest, LunarBossConfirmRewardRequest>(
            report, battle, LogOf<LunarBossBattleLog>(*battle, RewardsOfLunarBoss()));
}

const BattleMode kLunarBoss{
    {.mode = GameMode::LUNAR_BOSS,
     .setupState = MakeState<STEventBossState>,
     .begin = BeginLunarBoss,
     .scenery = ArenaManager::IDMapLunar,
     .shareRewards = RewardsOfLunarBoss,
     .shareInReplay = ReplayType::LUNAR_BOSS_DAMAGE,
     .report = ReportLunarBoss,
     .showResult = ExplainMissingReward,
     .returnDialogs = {UIDialogName::PopupEvents, UIDialogName::PopupEventLunarBoss}}};

void BeginNagaBoss(BattleSetup&, const BattleMode::Outcome& started) {
    AskOnce(NagaBossStartBattleRequest{.bossId = kNagaQueen, .bossName = "UI_NAGA_QUEEN"}, started);
}

void ReportNagaBoss(BattleReport& report, const Battle& battle) {
    if (BossReport::HasBoss(*battle))
        OfferReward<NagaBossCompleteBattleRequest, NagaBossConfirmRewardRequest>(
            report, battle, LogOf<NagaBossBattleLog>(*battle, RewardsOfNagaBoss()));
}

const BattleMode kNagaBoss{{.mode = GameMode::NAGA_BOSS,
                            .setupState = MakeState<STEventBossState>,
                            .begin = BeginNagaBoss,
                            .scenery = ArenaManager::IDMapNagaQueen,
                            .replayScenery = ArenaManager::IDMapColiseum,
                            .shareRewards = RewardsOfNagaBoss,
                            .shareInReplay = ReplayType::NAGA_BOSS_DAMAGE,
                            .report = ReportNagaBoss,
                            .showResult = ExplainMissingReward,
                            .returnDialogs = {UIDialogName::PopupEvents, UIDialogName::PopupEventNagaBoss}}};

}  // namespace
}  // namespace talvenor
