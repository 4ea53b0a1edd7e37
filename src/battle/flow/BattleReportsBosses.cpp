// Bosses, who are never beaten: what counts is what they have taken. And the guardians of the lost sigils.

#include "battle/BossBattleLog.h"
#include "battle/GameManager.h"
#include "battle/PFBattleLogInfo.h"
#include "battle/flow/BattleReports.h"
#include "config/ConfigWorldBossReward.h"
#include "config/GameConfigManager.h"
#include "data/ClientDataPlayer.h"
#include "data/PFLogEvent.h"
#include "engine/core/Log.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/time/Clock.h"
#include "foundation/MessageType.h"
#include "foundation/UtcTime.h"
#include "foundation/Utils.h"
#include "items/PopupConfirmReward.h"
#include "net/messages/BossMessages.h"
#include "net/messages/ClanMessages.h"
#include "net/messages/EventMessages.h"
#include "net/messages/FriendExploreMessages.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

using Battle = BattleReport::Battle;

/// False, with a line in the log, when no boss stood on the board: then there is nothing to report.
bool HasBoss(const FinishedBattle& battle) {
    if (!battle.boss) LogError("No boss in a battle of the mode {}", ToString(battle.gameMode));
    return battle.boss.has_value();
}

// The log is filled from the player's own profile and from the statistics noted during the battle,
// so both the player and battle.log must be there. The battle id is drawn here at random. Whoever
// uploads the replay has to take it from this log, or the log and the replay would not find each
// other.
template <class Log>
std::shared_ptr<Log> LogOf(const FinishedBattle& battle) {
    const ClientDataPlayer& me = *ClientDataPlayer::PlayerMe();
    auto log = std::make_shared<Log>();
    log->battleId = Utils::RandomLong();
    log->playfabId = me.Profile.playfabId;
    log->displayName = me.Profile.DisplayName();
    log->level = me.Statistic.Level;
    log->avatar = me.Statistic.Avatar;
    log->frame = me.Statistic.Frame;
    log->server = me.Statistic.Server;
    log->playerStatistics = battle.log->playerStatistics;
    log->opponentStatistics = battle.log->opponentStatistics;
    return log;
}

// It reads battle.boss without looking whether there is one, so callers ask HasBoss first.
template <class Log>
std::shared_ptr<Log> LogOf(const FinishedBattle& battle, const BossRewardTable& rewards) {
    auto log = LogOf<Log>(battle);
    // The share of the boss's health that was dealt picks the tier. Without a tier for that share
    // itemGot keeps the value that a new log has.
    if (const auto* tier = rewards.GetConfigByPercentDealt(battle.boss->percent)) log->itemGot = tier->amount;
    return log;
}

/// Whatever has become of the heroes, a boss is a victory.
PopupResult::Param VictoryOf(const Battle& battle, std::shared_ptr<GiftPack> reward) {
    // ResultOf gives the usual contents, then the outcome and the gift are replaced. That happens
    // in the popup's parameters: battle->result stays as it was fought.
    PopupResult::Param result = BattleReport::ResultOf(battle);
    result.result = BattleResult::WIN;
    result.giftPack = std::move(reward);
    return result;
}

/// Another try before the reward is taken. The damage of this one counts for nothing then.
void FightAgain(GameMode mode) {
    GameManager::instance->ResetGame();
    UIManager& screens = UIManager::Instance();
    screens.HideDialog(UIDialogName::PopupConfirmReward);
    // The Naga boss has an event dialog of its own to close, besides the confirmation that both
    // modes share.
    if (mode == GameMode::NAGA_BOSS) screens.HideDialog(UIDialogName::PopupEventNagaBoss);
    screens.ShowDialog(UIDialogName::PopupSetupTeam, PopupSetupTeamParam{.gameMode = mode});
    // Two modes come here, so whatever is not NAGA_BOSS is taken for the lunar boss. A third mode
    // with this kind of reward would need a case of its own.
    Messages::Send(mode == GameMode::NAGA_BOSS ? MessageType::OnRetryNagaBoss : MessageType::OnRetryLunarBoss,
                   {}, nullptr, 3 * Clock::FrameTime());
}

/// First the server says what the damage is worth, and the player takes it or fights again.
template <class Complete, class Confirm>
void OfferReward(BattleReport& report, const Battle& battle, auto log) {
    // The first request carries the percentage alone. The log waits for the second one, so a try
    // that the player throws away sends no Confirm, no log and no replay.
    report.Send(
        Complete{.percentDealt = battle->boss->percent},
        [&report, battle, log](typename Complete::Answer& answer, ClientDataPlayer&) -> BattleReport::Ending {
            // Runs when the player presses the positive button, long after this function has
            // returned. The battle, the log and the gift are therefore captured by value. The
            // report is captured by reference and has to live as long as the dialog can be
            // answered.
            const auto confirm = [&report, battle, log, gift = answer.gift] {
                report.Send(Confirm{.gift = gift, .battleLog = log},
                            [=](typename Confirm::Answer&, ClientDataPlayer&) -> BattleReport::Ending {
                                // The replay goes up under the id that Confirm has just sent
                                // within the log.
                                BattleReport::UploadReplay(battle, log->battleId);
                                return [=] {
                                    // ShowResult returns an ending and does not run it. The second
                                    // pair of brackets does, so the result is shown first and the
                                    // confirmation behind it is hidden afterwards.
                                    BattleReport::ShowResult(VictoryOf(battle, gift))();
                                    UIManager::Instance().HideDialog(UIDialogName::PopupConfirmReward);
                                };
                            });
            };
            return [battle, confirm, gift = answer.gift] {
                // The popup wants a pack by value, so a missing gift becomes an empty one here.
                // The confirm step keeps the pointer as it came: a null gift goes back to the
                // server as null.
                OpenDialog<PopupConfirmReward>({.giftPack = gift ? *gift : GiftPack(),
                                                .labelNegative = Translate("UI_RETRY"),
                                                .labelPositive = Translate("UI_CONFIRM"),
                                                .OnNegative = [battle] { FightAgain(battle->gameMode); },
                                                .OnPositive = confirm});
            };
        });
}

}  // namespace

// This boss is measured by plain damage and not by a percentage, so the log has no reward tier
// looked up for it. The same number goes to the server twice, in the request and in the log's
// totalDealDamage.
void BattleReports::RequestClanBossCompleted(BattleReport& report, const Battle& battle) {
    if (!HasBoss(*battle)) return;
    const int64_t damage = battle->boss->damage;
    auto log = LogOf<ClanBattleLog>(*battle);
    log->totalDealDamage = damage;
    report.Send(
        ClanBossFightCompletedRequest{.damage = damage, .log = log},
        [=](ClanBossFightCompletedResponse& answer, ClientDataPlayer&) {
            BattleAnalytics::ClanBossEnded(*battle, answer.giftPack);
            // The callback takes the id alone, so it does not keep the whole log alive while the
            // replay is on its way.
            BattleReport::UploadReplay(battle, log->battleId,
                                       [id = log->battleId] { BattleReport::SendLog("Replay_Clan", id); });
            PFLogEvent::Write(std::string(ToString(battle->gameMode)),
                              {{"damage", std::to_string(damage)}, {"time", UtcTime::Now().ToText()}});
            return BattleReport::ShowResult(VictoryOf(battle, answer.giftPack));
        });
}

void BattleReports::RequestFriendExploreBossComplete(BattleReport& report, const Battle& battle) {
    if (!HasBoss(*battle)) return;
    // The boss and the friend come from the setup with which the battle was started: opponentId is
    // sent as playerId. No log is built and no replay is kept in this mode.
    const FriendExploreBossBattleCompleteRequest request{
        .damage = battle->boss->damage, .bossId = battle->setup.bossId, .playerId = battle->setup.opponentId};
    report.Send(request, [=](FriendExploreBossBattleCompleteResponse& answer, ClientDataPlayer&) {
        return BattleReport::ShowResult(VictoryOf(battle, answer.reward));
    });
}

void BattleReports::RequestEventLostSigilCompleted(BattleReport& report, const Battle& battle) {
    // The boss is not read here, so HasBoss is not asked. Unlike the bosses, the guardians can
    // win: the popup keeps the result that ResultOf gives, and a defeat is shown as one.
    report.Send(LostSigilCompletedRequest{.result = battle->result},
                [=](LostSigilCompletedResponse& answer, ClientDataPlayer&) {
                    PopupResult::Param result = BattleReport::ResultOf(battle);
                    result.giftPack = answer.giftPack;
                    return BattleReport::ShowResult(result);
                });
}

void BattleReports::HandleLunarBossComplete(BattleReport& report, const Battle& battle) {
    // The check has to stand before LogOf, which reads the boss's percentage to find the tier. The
    // template arguments choose the pair of requests, and the log type must be the one that the
    // second request takes.
    if (HasBoss(*battle))
        OfferReward<LunarBossCompleteBattleRequest, LunarBossConfirmRewardRequest>(
            report, battle, LogOf<LunarBossBattleLog>(*battle, *GameConfigManager::ConfigLunarBossReward));
}

void BattleReports::HandleNagaBossComplete(BattleReport& report, const Battle& battle) {
    // The same two steps as for the lunar boss, with the Naga requests, log and reward table.
    if (HasBoss(*battle))
        OfferReward<NagaBossCompleteBattleRequest, NagaBossConfirmRewardRequest>(
            report, battle, LogOf<NagaBossBattleLog>(*battle, *GameConfigManager::ConfigNagaBossReward));
}

void BattleReports::HandleWorldBossBattleComplete(BattleReport& report, const Battle& battle) {
    if (!HasBoss(*battle)) return;
    const auto log = LogOf<EventWorldBossLog>(*battle, *GameConfigManager::ConfigWorldBossReward);
    // One request does it all here: the percentage and the finished log go together, and the gift
    // comes with the answer. There is no confirmation and no second try.
    report.Send(WorldBossBattleCompleteRequest{.percentDealt = battle->boss->percent, .battleLog = log},
                [=](WorldBossBattleCompleteResponse& answer, ClientDataPlayer&) {
                    BattleReport::UploadReplay(battle, log->battleId);
                    // Both messages go out before the ending is handed back, so their listeners
                    // are told before the result is shown. The first is addressed by its text,
                    // which must be spelled the same where it is listened to.
                    Messages::Send("UpdateBattleLogMessage");
                    Messages::Send(MessageType::OnUpdateWorldBossReward);
                    return BattleReport::ShowResult(VictoryOf(battle, answer.gift));
                });
}

}  // namespace talvenor
