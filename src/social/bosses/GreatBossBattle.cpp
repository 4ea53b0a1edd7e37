// The BattleModes of the great bosses, which clans hunt and friends find: how their battles are set up,
// started and reported.

#include <fmt/core.h>

#include <string>

#include "battle/BattleMode.h"
#include "battle/GameManager.h"
#include "battle/board/ArenaManager.h"
#include "battle/flow/BattleAnalytics.h"
#include "battle/flow/BossReport.h"
#include "battle/flow/UnitLoader.h"
#include "data/Me.h"
#include "data/PFLogEvent.h"
#include "engine/core/Messages.h"
#include "engine/text/Translate.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "foundation/UtcTime.h"
#include "heroes/team_setup/PopupResult.h"
#include "heroes/team_setup/STFightState.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/ClanMessages.h"
#include "model/net/messages/FriendExploreMessages.h"
#include "model/social/ClanTypes.h"
#include "net/api/RequestSender.h"
#include "social/SocialSignals.h"
#include "social/bosses/BossPage.h"
#include "ui/UIManager.h"

namespace talvenor {

/// Sets up a fight against a great boss, of the clan or found by friends.
class STGreatBossState : public STFightState {
protected:
    void LoadEnemies() override {
        UnitLoader::LoadBoss(BossOf(Setup()));
        Setup().opponentName = Title();
    }
    std::string Title() const override {
        const int boss = BossOf(Setup());
        const bool isOfClan = Setup().gameMode != GameMode::FRIEND_BOSS;
        return isOfClan ? Translate("UI_" + std::string(ToString(static_cast<ClanBossType>(boss))))
                        : BossPage::NameOf(boss);
    }

private:
    static int BossOf(const BattleSetup& param) {
        switch (param.gameMode) {
            case GameMode::CLAN_BOSS_QOD:
                return static_cast<int>(ClanBossType::QUEEN_OF_DARKNESS);
            case GameMode::CLAN_BOSS_KOL:
                return static_cast<int>(ClanBossType::KING_OF_LIGHT);
            default:
                return param.bossId;
        }
    }
};

namespace {

using Battle = BattleReport::Battle;

/// Closes the clan's boss dialog, which stays open below the team set-up.
void CloseHunting() { UIManager::Instance().HideDialog(UIDialogName::PopupClanHunting); }

/// Shows the damage as progress towards the next chest.
void ShowDamage(PopupResult& dialog) {
    if (!dialog.shown().battle) return;  // a replay, whose damage was shown before
    const ConfigClanBossReward& tiers = *GameConfigManager::configClanBossReward;
    const int64_t damage = dialog.shown().dealDamageClanBoss;
    const int next = tiers.GetNextIndexConfigRecordByDamage(damage);
    const int count = static_cast<int>(tiers.Records().size());
    if (count == 0) return;
    const ConfigClanBossRewardRecord& tier = *tiers.Records()[next < 0 ? count - 1 : next];
    const int64_t shown = next < 0 ? tier.requiredDamage : damage;
    dialog.pnlClanBoss->SetActive(true);
    dialog.sldBossDamage->SetValue(
        tier.requiredDamage < 1 ? 1 : static_cast<float>(shown) / static_cast<float>(tier.requiredDamage));
    dialog.txtBossDamage->SetText(
        fmt::format("{}/{}", shown, tier.requiredDamage < 1 ? "--" : std::to_string(tier.requiredDamage)));
    dialog.txtBossChestReward->SetText(std::to_string(next < 0 ? count : tier.itemChest - 1));
}

// --- The clan's bosses

void BeginClanBoss(ClanBossType boss, const char* name, const BattleMode::Outcome& started) {
    if (!Me().IsJoinedClan()) {  // sent away since the team was set up
        ShowFloatingText("UI_YOU_HAD_BEEN_KICKED");
        return started(false);
    }
    AskOnce(ClanBossFightBeginRequest{.bossType = boss}, started, [name](auto&, auto&) {
        CloseHunting();
        GameAnalytic::ClanBossStart(name);
    });
}

void ReportClanBoss(const char* name, BattleReport& report, const Battle& battle) {
    if (!BossReport::HasBoss(*battle)) return;
    const int64_t damage = battle->boss->damage;
    auto log = BossReport::LogOf<ClanBattleLog>(*battle);
    log->totalDealDamage = damage;
    report.Send(ClanBossFightCompletedRequest{.damage = damage, .log = log},
                [=](ClanBossFightCompletedResponse& answer, ClientDataPlayer& me) {
                    GameAnalytic::EarnVirtualCurrency(answer.giftPack, "clan_boss_completed_reward");
                    GameAnalytic::ClanBossEnd(name, battle->seconds, &me, BestHeroesOf(*battle),
                                              battle->boss->enrage);
                    BattleReport::UploadReplay(battle, log->battleId, [id = log->battleId] {
                        BattleReport::SendLog("Replay_Clan", id);
                    });
                    PFLogEvent::Write(std::string(ToString(battle->setup.gameMode)),
                                      {{"damage", damage}, {"time", UtcTime::Now().ToText()}});
                    Messages::Send(MessageType::OnClanBossHuntingComplete);
                    return BattleReport::ShowResult(BossReport::VictoryOf(battle, answer.giftPack));
                });
}

const BattleMode kKingOfLight{
    {.mode = GameMode::CLAN_BOSS_KOL,
     .setupState = MakeState<STGreatBossState>,
     .begin = [](auto&,
                 auto& started) { BeginClanBoss(ClanBossType::KING_OF_LIGHT, "king_of_light", started); },
     .scenery = ArenaManager::IDMapClanBossKOL,
     .countsDamage = true,
     .canRetry = false,
     .report = [](auto& report, auto& battle) { ReportClanBoss("king_of_light", report, battle); },
     .showResult = ShowDamage,
     .returnDialogs = {UIDialogName::PopupClanHunting},
     .menuMusic = "Music_Campaign_Menu"}};

const BattleMode kQueenOfDarkness{
    {.mode = GameMode::CLAN_BOSS_QOD,
     .setupState = MakeState<STGreatBossState>,
     .begin =
         [](auto&, auto& started) {
             BeginClanBoss(ClanBossType::QUEEN_OF_DARKNESS, "queen_of_darkness", started);
         },
     .scenery = ArenaManager::IDMapClanBossQOD,
     .countsDamage = true,
     .canRetry = false,
     .report = [](auto& report, auto& battle) { ReportClanBoss("queen_of_darkness", report, battle); },
     .showResult = ShowDamage,
     .returnDialogs = {UIDialogName::PopupClanHunting},
     .menuMusic = "Music_Campaign_Menu"}};

// --- Bosses that friends find

void BeginFriendBoss(BattleSetup& setup, const BattleMode::Outcome& started) {
    AskOnce(FriendExploreBossStartBattleRequest{.bossId = setup.bossId}, started,
            [](auto&, auto&) { CloseHunting(); });
}

void ReportFriendBoss(BattleReport& report, const Battle& battle) {
    if (!BossReport::HasBoss(*battle)) return;
    const FriendExploreBossBattleCompleteRequest request{
        .damage = battle->boss->damage, .bossId = battle->setup.bossId, .playerId = battle->setup.opponentId};
    report.Send(request, [=](FriendExploreBossBattleCompleteResponse& answer, ClientDataPlayer&) {
        return BattleReport::ShowResult(BossReport::VictoryOf(battle, answer.reward));
    });
}

const BattleMode kFriendBoss{
    {.mode = GameMode::FRIEND_BOSS,
     .setupState = MakeState<STGreatBossState>,
     .begin = BeginFriendBoss,
     .countsDamage = true,
     .canRetry = false,
     .report = ReportFriendBoss,
     .showResult = ShowDamage,
     .returnDialogs = {UIDialogName::PopupMercenary, UIDialogName::PopupFriendExploreBossList},
     .menuMusic = "Music_Campaign_Menu"}};

}  // namespace
}  // namespace talvenor
