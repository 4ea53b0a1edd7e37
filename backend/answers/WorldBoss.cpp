#include "model/events/WorldBoss.h"

#include <map>
#include <tuple>

#include "BegunBattle.h"
#include "BossLogs.h"
#include "Days.h"
#include "Owned.h"
#include "Post.h"
#include "Schedule.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventBoss.h"
#include "model/events/GameEventType.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/BossMessages.h"

// The boss that all of a game server fight together, for crowns.

namespace talvenor::backend {
namespace {

using Error = NetAPIErrorCode;
constexpr const char* kCrown = "ITEM_CROWN";
// The last windows in which a player was there, and for which he was paid, and what he had won in that.
constexpr const char *kWindow = "world boss window", *kPaid = "world boss paid", *kWon = "world boss won";

int WindowNow() { return Schedule::WindowOf<GameEventType::WorldBoss>(UtcTime::Now()); }

/// What a house player wins in a day.
int DailyCrowns(const StoredPlayer& house) { return EventWorldBoss::kChances * BossLogs::HouseGot(house); }

/// All that somebody has won in a window of the event.
int CrownsWon(const StoredPlayer& player, int window = WindowNow()) {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(GameEventType::WorldBoss);
    if (!event || window == 0) return 0;
    if (!HousePlayers::Is(player)) {
        if (player.session.Get(kWindow) == window) return player.Section<EventWorldBoss>().totalEventItem;
        return player.session.Get(kPaid) == window ? player.session.Get(kWon) : 0;
    }
    // None are added with the last midnight: the board of the last evening is the one that pays.
    const int days = DayOf(event->dtConcludedAt) - DayOf(event->dtActiveAt) - 1;
    return DailyCrowns(player) * std::clamp(DayOf(UtcTime::Now()) - window, 0, days);
}

std::vector<StoredPlayer*> PlayersWith(const StoredPlayer& player, GameServer& server) {
    return server.Players().Ranking("stage", player.Statistic("server"));
}

int CrownsOfAll(const StoredPlayer& player, GameServer& server, int window = WindowNow()) {
    int sum = 0;
    for (const StoredPlayer* other : PlayersWith(player, server)) sum += CrownsWon(*other, window);
    return sum;
}

/// Who stands before whom on the board: crowns decide, then the house is behind real players, and the ids
/// keep the order of equals until all of them have come to be paid.
using Standing = std::tuple<int, bool, std::string_view>;
Standing StandingOf(const StoredPlayer& player, int window = WindowNow()) {
    return {CrownsWon(player, window), !HousePlayers::Is(player), player.id};
}

void PayForPlace(StoredPlayer& player, GameServer& server, int window) {
    const Standing own = StandingOf(player, window);
    if (std::get<int>(own) < 1) return;
    const auto isBefore = [&](const StoredPlayer* other) { return StandingOf(*other, window) > own; };
    const auto before = std::ranges::count_if(PlayersWith(player, server), isBefore);
    GiftPack mail{.Name = "UI_MAIL_WORLD_BOSS", .Description = "UI_MAIL_WORLD_BOSS_TEXT"};
    mail.IncGem(EventWorldBoss::GemsOfPlace(static_cast<int>(before) + 1));
    Post(player, std::move(mail));
}

/// Claims what the page still had for him. The server's rewards are also for those who have not fought.
GiftPack ClaimLeft(const StoredPlayer& player, EventWorldBoss& event) {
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

/// What a window has brought, once.
void Settle(StoredPlayer& player, EventWorldBoss& event, int window, GameServer& server) {
    if (!IsLater(window, player.session[kPaid], Schedule::kDaysOfRound)) return;
    PayForPlace(player, server, window);
    event.totalServerItem = std::max(event.totalServerItem, CrownsOfAll(player, server, window));
    PostLeft(player, ClaimLeft(player, event));
    player.session[kWon] = event.totalEventItem;
}

/// Crowns are worth nothing once their event is over. What was claimed stays so until a later one begins.
/// When the clock is set back to before the event, all waits for it.
const Days days("world boss", DayOf, [](StoredPlayer& player, GameServer& server) {
    if (HousePlayers::Is(player)) return;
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

void AskForEvent() {
    if (!ConfigEvent::IsEventActive(GameEventType::WorldBoss)) throw Refusal{Error::EVENT_INACTIVE};
    if (ConfigEvent::IsEventConcluded(GameEventType::WorldBoss)) throw Refusal{Error::EVENT_CONCLUDED};
}

WorldBossStartBattleResponse Begin(StoredPlayer& player, const WorldBossStartBattleRequest&) {
    AskForEvent();
    if (player.Section<EventWorldBoss>().limitChallange < 1)
        throw Refusal{Error::WORLD_BOSS_DAILY_CHALLENGE_LIMIT};
    BegunBattle::Begin(player, GameMode::WORLD_BOSS);
    return {};
}

WorldBossBattleCompleteResponse Complete(StoredPlayer& player, const WorldBossBattleCompleteRequest& request,
                                         GameServer& server) {
    BegunBattle::End(player, GameMode::WORLD_BOSS);
    const float percent = std::clamp(request.percentDealt, 0.0f, 100.0f);
    auto gift = std::make_shared<GiftPack>();
    const auto& tiers = *GameConfigManager::ConfigWorldBossReward;
    gift->IncGold(tiers.GetGoldRewardByPercentDealt(percent));
    const auto* tier = tiers.GetConfigByPercentDealt(percent);
    const int crowns = tier ? tier->amount : 0;
    if (tier) gift->AddItem(tier->catalogId, crowns);
    player.Grant(*gift);

    auto event = player.Section<EventWorldBoss>();
    if (BegunBattle::IsOfToday(player)) event.UpdateCountChallange();
    event.UpdateTotalEventItem(crowns);
    event.totalServerItem = CrownsOfAll(player, server) + crowns;
    player.SetSection(event);
    BossLogs::Keep(player, EventBoss::Of(GameMode::WORLD_BOSS), request.battleLog, crowns);
    return {.gift = gift};
}

WorldBossRefreshResponse Refresh(StoredPlayer& player, const WorldBossRefreshRequest&) {
    AskForEvent();
    auto event = player.Section<EventWorldBoss>();
    if (event.limitRefresh < 1) throw Refusal{Error::WORLD_BOSS_DAILY_REFRESH_LIMIT};
    Pay(player, "GE", ConfigSingleValue::GetIntValue("REFRESH_WORLD_BOSS"), Error::NOT_ENOUGH_GEM);
    event.RefreshChallange();
    player.SetSection(event);
    return {};
}

WorldBossGetBattleLogResponse ShowLogs(StoredPlayer& player, const WorldBossGetBattleLogRequest&,
                                       GameServer& server) {
    const EventBoss& boss = EventBoss::Of(GameMode::WORLD_BOSS);
    return {.battleLogs = BossLogs::All<EventWorldBossLog>(player, boss, server.Players())};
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
    std::map<Standing, const StoredPlayer*, std::greater<>> board;
    for (const StoredPlayer* other : PlayersWith(player, server)) board[StandingOf(*other)] = other;
    WorldBossGetLeaderboardResponse answer{.listCached = kEmpty};
    for (const auto& [standing, other] : board)
        if (const int crowns = std::get<int>(standing))
            answer.listCached[answer.listCached.Count() + 1] = std::make_shared<EventWorldBossPlayerInfo>(
                EventWorldBossPlayerInfo{.playfabId = other->id,
                                         .displayName = other->displayName,
                                         .level = other->Statistic("level"),
                                         .avatar = other->Statistic("avatar"),
                                         .powerRating = other->Statistic("powerCampaign"),
                                         .itemGot = crowns,
                                         .frame = other->Statistic("frame")});
    return answer;
}

WorldBossGetTotalItemResponse ShowTotal(StoredPlayer& player, const WorldBossGetTotalItemRequest&,
                                        GameServer& server) {
    return {.totalItem = CrownsOfAll(player, server)};
}

const Answers answers(Begin, kOnce<Complete>, Refresh, ShowLogs, Claim, ShowBoard, ShowTotal);

}  // namespace
}  // namespace talvenor::backend
