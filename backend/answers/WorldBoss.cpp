#include "model/events/WorldBoss.h"

#include "BegunBattle.h"
#include "BossLogs.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "Schedule.h"
#include "SendMail.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventBoss.h"
#include "model/events/GameEventType.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/BossMessages.h"

// The boss that all players of a game server fight together, for crowns.

namespace talvenor::backend {
namespace {

constexpr const char* kCrown = "ITEM_CROWN";
// The last window in which the player was there, and the last for which he was paid.
const SavedKey kWindow("world boss window"), kPaid("world boss paid");
// A player's crowns in a window. They are kept because others may be paid for their places much later.
const SavedKey kCrowns("world boss won in ");

int WindowNow() { return Schedule::WindowOf<GameEventType::WorldBoss>(UtcTime::Now()); }

/// Returns what a computer player wins in a day.
int DailyCrowns(const StoredPlayer& computerPlayer) {
    return EventWorldBoss::kChances *
           BossLogs::ItemsWonByComputerPlayer(computerPlayer, *GameConfigManager::ConfigWorldBossReward);
}

/// Returns all crowns that a player has won in a window of the event.
int CrownsWon(const StoredPlayer& player, int window = WindowNow()) {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(GameEventType::WorldBoss);
    if (!event || window == 0) return 0;
    if (!ComputerPlayers::Is(player)) {
        if (player.session.Get(kWindow) == window) return player.Section<EventWorldBoss>().totalEventItem;
        return player.session.Get(kCrowns + window);
    }
    // Computer players win none on the last night, so that the board of the last evening is the one that
    // pays.
    const int days = DayOf(event->dtConcludedAt) - DayOf(event->dtActiveAt) - 1;
    return DailyCrowns(player) * std::clamp(DayOf(UtcTime::Now()) - window, 0, days);
}

int CrownsOfAll(const StoredPlayer& player, GameServer& server, int window = WindowNow()) {
    int sum = 0;
    for (const StoredPlayer* other : server.Players().Everybody(player.Statistic("server")))
        sum += CrownsWon(*other, window);
    return sum;
}

void PayForPlace(StoredPlayer& player, GameServer& server, int window) {
    const auto crownsOf = [=](const StoredPlayer& other) { return CrownsWon(other, window); };
    if (crownsOf(player) == 0) return;
    GiftPack mail{.Name = "UI_MAIL_WORLD_BOSS", .Description = "UI_MAIL_WORLD_BOSS_TEXT"};
    mail.IncGem(EventWorldBoss::GemsOfPlace(server.Players().PlaceOf(player, crownsOf)));
    SendMail(player, std::move(mail));
}

/// Claims the rewards that the player has reached but not claimed. Those for the server's total also go to
/// players who haven't fought.
GiftPack TakeUnclaimedRewards(const StoredPlayer& player, EventWorldBoss& event) {
    GiftPack left{.Name = "UI_HUB_WORLD_BOSS"};
    if (!ConfigEvent::IsPlayerUnlockedEvent(GameEventType::WorldBoss, player.Statistic("stage"))) return left;
    const auto add = [&](RewardType family, const auto* row, int needed, int there) {
        if (there < needed || event.HasClaimedReward(ToString(family), row->id)) return;
        left.AddItems(row->ListReward);
        event.AddClaimedRewardId(ToString(family), row->id);
    };
    for (const auto* row : GameConfigManager::ConfigWorldBossIndividualReward->Records())
        add(RewardType::Individual, row, row->requiredPoint, CountOf(player, kCrown));
    for (const auto* row : GameConfigManager::ConfigWorldBossServerReward->Records())
        add(RewardType::Server, row, row->totalRequired, event.totalServerItem);
    return left;
}

/// Pays for a past window, once.
void Settle(StoredPlayer& player, EventWorldBoss& event, int window, GameServer& server) {
    if (!TryBeginPeriod(window, player.session[kPaid], Schedule::kDaysOfRound)) return;
    PayForPlace(player, server, window);
    event.totalServerItem = std::max(event.totalServerItem, CrownsOfAll(player, server, window));
    MailUnclaimed(player, TakeUnclaimedRewards(player, event));
    player.session[kCrowns + window] = event.totalEventItem;
}

/// Removes the crowns when their event is over. Claimed rewards stay noted until a later event begins. If the
/// clock was ahead and has been set back, everything waits for that event.
const PeriodicUpdate days("world boss", DayOf, [](StoredPlayer& player, GameServer& server) {
    if (ComputerPlayers::Is(player)) return;
    auto event = player.Section<EventWorldBoss>();
    const int window = WindowNow(), last = player.session.Get(kWindow);
    const bool wasAhead = last > DayOf(UtcTime::Now());
    if (last != window && (window || !wasAhead)) {
        const bool hasOnlyLooked = wasAhead && event.totalEventItem == 0 && event.lstServerReward.empty();
        if (!hasOnlyLooked) Settle(player, event, last, server);
        if (const int crowns = CountOf(player, kCrown)) Use(player, kCrown, crowns, Error::COMMON_ERROR);
        if (window) {
            if (window > player.session.Get(kPaid)) event = {};
            event.Reset();
            event.SetActiveEvent();
            player.session[kWindow] = window;
        }
    }
    event.limitChallange = event.limitRefresh = EventWorldBoss::kChances;
    event.timeReset = UtcTime::Tomorrow();
    event.totalServerItem = CrownsOfAll(player, server);
    player.SetSection(event);
});

void CheckEventIsOpen(const StoredPlayer& player) {
    RequireEvent(player, GameEventType::WorldBoss);
    if (ConfigEvent::IsEventConcluded(GameEventType::WorldBoss)) throw Refusal{Error::EVENT_CONCLUDED};
}

/// Begins a fight. It uses up a chance at once, or else a player could leave a bad fight and try again.
WorldBossStartBattleResponse Begin(StoredPlayer& player, const WorldBossStartBattleRequest&) {
    CheckEventIsOpen(player);
    player.Edit<EventWorldBoss>([](auto& event) {
        if (event.limitChallange < 1) throw Refusal{Error::WORLD_BOSS_DAILY_CHALLENGE_LIMIT};
        event.UpdateCountChallange();
    });
    BegunBattle::Begin(player, GameMode::WORLD_BOSS);
    return {};
}

WorldBossBattleCompleteResponse Complete(StoredPlayer& player, const WorldBossBattleCompleteRequest& request,
                                         GameServer& server) {
    BegunBattle::End(player, GameMode::WORLD_BOSS);
    const float percent = std::clamp(request.percentDealt, 0.0f, 100.0f);
    GiftPack reward;
    const auto& tiers = *GameConfigManager::ConfigWorldBossReward;
    reward.IncGold(tiers.GetGoldRewardByPercentDealt(percent));
    const auto* tier = tiers.GetConfigByPercentDealt(percent);
    const int crowns = tier ? tier->amount : 0;
    if (tier) reward.AddItem(tier->catalogId, crowns);
    const auto gift = Give(player, std::move(reward));

    auto event = player.Section<EventWorldBoss>();
    event.UpdateTotalEventItem(crowns);
    event.totalServerItem = CrownsOfAll(player, server) + crowns;
    player.SetSection(event);
    BossLogs::Keep(player, EventBoss::Of(GameMode::WORLD_BOSS), request.battleLog, crowns);
    return {.gift = gift};
}

WorldBossRefreshResponse Refresh(StoredPlayer& player, const WorldBossRefreshRequest&) {
    CheckEventIsOpen(player);
    auto event = player.Section<EventWorldBoss>();
    if (event.limitRefresh < 1) throw Refusal{Error::WORLD_BOSS_DAILY_REFRESH_LIMIT};
    Pay(player, "GE", ConfigSingleValue::GetIntValue("REFRESH_WORLD_BOSS"));
    event.RefreshChallange();
    player.SetSection(event);
    return {};
}

WorldBossGetBattleLogResponse ShowLogs(StoredPlayer& player, const WorldBossGetBattleLogRequest&,
                                       GameServer& server) {
    const EventBoss& boss = EventBoss::Of(GameMode::WORLD_BOSS);
    const BossRewardTable& rewards = *GameConfigManager::ConfigWorldBossReward;
    return {.battleLogs = BossLogs::All<EventWorldBossLog>(player, boss, rewards, server.Players())};
}

WorldBossClaimRewardResponse Claim(StoredPlayer& player, const WorldBossClaimRewardRequest& request,
                                   GameServer& server) {
    auto event = player.Section<EventWorldBoss>();
    if (event.HasClaimedReward(request.rewardType, request.rewardId))
        throw Refusal{Error::WORLD_BOSS_REWARD_HAS_CLAIMED};
    GiftPack gift;
    const auto take = [&](const auto* row, int needed, int there) {
        if (!row || there < needed) throw Refusal{Error::WORLD_BOSS_REQUIRED_POINT};
        gift.AddItems(row->ListReward);
    };
    if (request.rewardType == ToString(RewardType::Individual)) {
        const auto* row = GameConfigManager::ConfigWorldBossIndividualReward->GetConfigById(request.rewardId);
        take(row, row ? row->requiredPoint : 0, CountOf(player, kCrown));
    } else {
        const auto* row = GameConfigManager::ConfigWorldBossServerReward->GetConfigById(request.rewardId);
        take(row, row ? row->totalRequired : 0, CrownsOfAll(player, server));
    }
    event.AddClaimedRewardId(request.rewardType, request.rewardId);
    player.SetSection(event);
    return {.giftPack = Give(player, std::move(gift))};
}

WorldBossGetLeaderboardResponse ShowBoard(StoredPlayer& player, const WorldBossGetLeaderboardRequest&,
                                          GameServer& server) {
    WorldBossGetLeaderboardResponse answer{.listCached = kEmpty};
    const auto crownsOf = [](const StoredPlayer& other) { return CrownsWon(other); };
    for (const StoredPlayer* other : server.Players().Ranking(crownsOf, player.Statistic("server")))
        answer.listCached[answer.listCached.Count() + 1] = std::make_shared<EventWorldBossPlayerInfo>(
            EventWorldBossPlayerInfo{.playfabId = other->id,
                                     .displayName = other->displayName,
                                     .level = other->Statistic("level"),
                                     .avatar = other->Statistic("avatar"),
                                     .powerRating = other->Statistic("powerCampaign"),
                                     .itemGot = CrownsWon(*other),
                                     .frame = other->Statistic("frame")});
    return answer;
}

WorldBossGetTotalItemResponse ShowTotal(StoredPlayer& player, const WorldBossGetTotalItemRequest&,
                                        GameServer& server) {
    return {.totalItem = CrownsOfAll(player, server)};
}

const Answers answers(Begin, kIdempotent<Complete>, Refresh, ShowLogs, Claim, ShowBoard, ShowTotal);

}  // namespace
}  // namespace talvenor::backend
