#include <algorithm>

#include "BegunBattle.h"
#include "BossLogs.h"
#include "BossRewards.h"
#include "Clans.h"
#include "EventItems.h"
#include "Owned.h"
#include "PeriodicUpdate.h"
#include "foundation/UtcTime.h"
#include "model/battle/BossBattleLog.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventModel.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/ClanMessages.h"
#include "model/rules/GameFormula.h"
#include "model/social/ClanActivity.h"

// The two bosses that clans hunt: one is there every day, the other one when a leader has called it.

namespace talvenor::backend {
namespace {

using enum ClanBossType;

GameMode ModeOf(ClanBossType boss) {
    return boss == QUEEN_OF_DARKNESS ? GameMode::CLAN_BOSS_QOD : GameMode::CLAN_BOSS_KOL;
}
StatisticName BestOf(ClanBossType boss) {
    if (boss == QUEEN_OF_DARKNESS) return "Clan_HighestDamageQOD";
    return "Clan_HighestDamageKOL";
}

StoredClan& ClanOf(const StoredPlayer& player, GameServer& server) {
    StoredClan* clan = server.AllClans().Of(player);
    if (!clan) throw Refusal{Error::CLAN_NOT_JOINED};
    return *clan;
}

/// Uses up one of today's fights.
void CountFight(StoredPlayer& player, const StoredClan& clan, ClanBossType boss) {
    if (boss == QUEEN_OF_DARKNESS && clan.Info().timeSessionBossQoD <= UtcTime::Now())
        throw Refusal{Error::CLAN_BOSS_END_QOD_SESSION};
    player.Edit<ClanActivity>([&](auto& activity) {
        int& fights = boss == QUEEN_OF_DARKNESS ? activity.dailyBossQOD : activity.dailyBossKOL;
        if (fights >= ClanActivity::BossFightsADay(player.Statistic("vipLevel")))
            throw Refusal{Error::CLAN_BOSS_DAILY_LIMITED};
        ++fights;
    });
}

std::shared_ptr<GiftPack> RewardFor(StoredPlayer& player, int64_t damage, ClanBossType boss) {
    const auto& table = boss == QUEEN_OF_DARKNESS ? GameConfigManager::configClanBossItemRateQOD
                                                  : GameConfigManager::configClanBossItemRateKOL;
    List<BossItemRate> drops = kEmpty;
    for (const auto* drop : table->Records())
        drops.push_back({.itemId = drop->itemId, .quantity = drop->quantity, .dropRate = drop->dropRate});
    const auto reward = BossRewards::ForDamage(damage, drops);
    AddEventItems(*reward, player, EventItemCanCollectable::CLAN_BOSS,
                  ConfigSingleValue::GetIntValue(ConfigSingleValueName::EVENT_ITEMS_OF_CLAN_BOSS));
    player.CountAction("CLAN_BOSS");
    return Give(player, *reward);
}

/// Updates today's highest damage, the player's own and his clan's, if he is still in one.
void CountDamage(StoredPlayer& player, int64_t damage, ClanBossType boss, GameServer& server) {
    player.Edit<ClanActivity>([&](auto& activity) {
        int64_t& today = boss == QUEEN_OF_DARKNESS ? activity.highestDamageQOD : activity.highestDamageKOL;
        today = std::max(today, damage);
    });
    Clans& clans = server.AllClans();
    if (StoredClan* clan = clans.Of(player))
        clans.Change(*clan, [&] {
            clan->clan.FindMemberById(player.id)->UpdateHighestDamage(boss, damage);
            clans.AddExpAndPoints(
                *clan, ConfigSingleValue::GetIntValue(ConfigSingleValueName::CLAN_EXP_OF_BOSS_FIGHT), 0);
        });
}

/// Begins a fight. In a quick battle the player doesn't fight, but gets the reward for his highest damage so
/// far.
ClanBossFightBeginResponse Begin(StoredPlayer& player, const ClanBossFightBeginRequest& request,
                                 GameServer& server) {
    const StoredClan& clan = ClanOf(player, server);
    if (!request.useQuickBattle) {
        CountFight(player, clan, request.bossType);
        BegunBattle::Begin(player, ModeOf(request.bossType));
        return {};
    }
    if (player.Statistic("vipLevel") < ClanActivity::kVipForQuickBattle)
        throw Refusal{Error::CLAN_BOSS_QUICK_BATTLE_INVALID};
    const int best = player.Statistic(BestOf(request.bossType));
    if (best <= 0) throw Refusal{Error::CLAN_BOSS_QUICK_BATTLE_NO_DAMAGE};
    CountFight(player, clan, request.bossType);
    const auto reward = RewardFor(player, best, request.bossType);
    CountDamage(player, best, request.bossType, server);
    return {.giftPack = reward};
}

ClanBossFightCompletedResponse Complete(StoredPlayer& player, const ClanBossFightCompletedRequest& request,
                                        GameServer& server) {
    const ClanBossType boss =
        BegunBattle::Is(player, ModeOf(QUEEN_OF_DARKNESS)) ? QUEEN_OF_DARKNESS : KING_OF_LIGHT;
    BegunBattle::End(player, ModeOf(boss), Error::CLAN_BOSS_BATTLE_SESSION_NULL);
    const int64_t damage = std::clamp<int64_t>(request.damage, 0, 2'000'000'000);
    int& best = player.statistics[BestOf(boss)];
    best = std::max(best, static_cast<int>(damage));
    const auto reward = RewardFor(player, damage, boss);
    if (StoredClan* clan = server.AllClans().Of(player); clan && request.log) {
        constexpr int kKept = 30;
        BossLogs::Sign(player, *request.log);
        request.log->totalDealDamage = damage;
        server.AllClans().Change(*clan, [&] {
            auto& fights = clan->fights[static_cast<int>(boss)];
            fights.insert(fights.begin(), request.log);
            if (fights.Count() > kKept) fights.resize(kKept);
        });
    }
    CountDamage(player, damage, boss, server);
    return {.giftPack = reward};
}

ClanStartHuntingResponse StartHunting(StoredPlayer& player, const ClanStartHuntingRequest& request,
                                      GameServer& server) {
    StoredClan& clan = ClanOf(player, server);
    if (request.bossType != QUEEN_OF_DARKNESS) throw Refusal{Error::CLAN_BOSS_TYPE_NOT_DEFINED};
    if (clan.clan.FindMemberById(player.id)->role < ClanRoleType::DEPUTY)
        throw Refusal{Error::CLAN_NOT_ENOUGH_PERMISSION};
    if (clan.Info().timeSessionBossQoD > UtcTime::Now())
        throw Refusal{Error::CLAN_START_HUNTING_TIME_INVALID};
    if (clan.Info().pointHunting < GameFormula::PointClanHuntingRequired)
        throw Refusal{Error::CLAN_POINT_HUNTING_NOT_ENOUGH};
    server.AllClans().StartHunting(clan, player.id);
    return {};
}

/// Returns the log of a computer player's fight. Its heroes share the damage.
std::shared_ptr<ClanBattleLog> LogOf(const StoredPlayer& computerPlayer, ClanBossType boss, int64_t damage) {
    const auto log = std::make_shared<ClanBattleLog>();
    BossLogs::Sign(computerPlayer, *log);
    log->totalDealDamage = damage;
    log->playerStatistics = ComputerPlayerFights::TeamOf(computerPlayer);
    int64_t sum = 0;
    for (const auto& hero : log->playerStatistics) sum += hero->dealDamage;
    for (const auto& hero : log->playerStatistics)
        hero->dealDamage = static_cast<int>(damage * hero->dealDamage / sum);
    log->opponentStatistics = {
        ComputerPlayerFights::Of(computerPlayer, {.heroId = static_cast<int>(boss), .level = 100})};
    log->opponentStatistics[0]->takeDamage = static_cast<int>(damage);
    return log;
}

ClanGetBattleLogResponse GetLog(StoredPlayer& player, const ClanGetBattleLogRequest& request,
                                GameServer& server) {
    const ClanBossType boss = request.logType == 0 ? KING_OF_LIGHT : QUEEN_OF_DARKNESS;
    const StoredClan& clan = ClanOf(player, server);
    auto logs = clan.fights.Get(static_cast<int>(boss), kEmpty);
    for (const auto& log : logs)
        if (const StoredPlayer* fighter = log ? server.Players().Find(log->playfabId) : nullptr)
            BossLogs::Sign(*fighter, *log);
    for (const auto& member : clan.clan.members) {
        const StoredPlayer* fighter = server.AllClans().PlayerOf(*member);
        const int64_t damage = member->GetHighestDamageByBossType(boss);
        if (ComputerPlayers::Is(fighter) && damage > 0) logs.push_back(LogOf(*fighter, boss, damage));
    }
    return {.battleLogs = logs};
}

const PeriodicUpdate fightsAnew("clan bosses", DayOf, [](StoredPlayer& player) {
    player.Edit<ClanActivity>([&](auto& activity) {
        activity.dailyBossKOL = activity.dailyBossQOD = 0;
        activity.highestDamageKOL = activity.highestDamageQOD = 0;
    });
});

const Answers answers(Begin, kIdempotent<Complete>, StartHunting, GetLog);

}  // namespace
}  // namespace talvenor::backend
