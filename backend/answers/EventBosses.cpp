#include <bit>

#include "BegunBattle.h"
#include "BossLogs.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigWorldBossReward.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventBoss.h"
#include "model/events/ItemEvents.h"
#include "model/items/GiftPack.h"
#include "model/net/messages/BossMessages.h"

// The bosses of the lunar event and of the fortune wheel. A player can repeat a fight until he accepts its
// reward; only then it uses up one of the day's chances.

namespace talvenor::backend {
namespace {

const SavedKey kOffer("boss offer");  // the bits of the float with the damage share

const BossRewardTable& RewardsOf(GameMode boss) {
    if (boss == GameMode::LUNAR_BOSS) return *GameConfigManager::ConfigLunarBossReward;
    return *GameConfigManager::ConfigNagaBossReward;
}

std::shared_ptr<GiftPack> RewardForDamage(GameMode boss, float percent) {
    const BossRewardTable& tiers = RewardsOf(boss);
    auto gift = std::make_shared<GiftPack>();
    gift->IncGold(tiers.GetGoldRewardByPercentDealt(percent));
    if (const auto* tier = tiers.GetConfigByPercentDealt(percent))
        gift->AddItem(tier->catalogId, tier->amount);
    return gift;
}

template <class Event>
void Begin(StoredPlayer& player, GameMode boss) {
    const auto event = player.Section<Event>();
    // Not RequireEvent, because the boss of the fortune wheel is open to players of all stages.
    if (!event.IsActivating()) throw Refusal{Error::EVENT_INACTIVE};
    if (ConfigEvent::IsEventConcluded(*event.Type())) throw Refusal{Error::EVENT_CONCLUDED};
    if (event.FightsLeftToday() < 1) throw Refusal{Error::EVENT_REACHED_MAX_DAILY_ACTIVE};
    BegunBattle::Begin(player, boss);
    player.session.Remove(kOffer);
}

std::shared_ptr<GiftPack> Offer(StoredPlayer& player, GameMode boss, float percentDealt) {
    BegunBattle::Require(player, boss);
    const float percent = std::clamp(percentDealt, 0.0f, 100.0f);
    player.session[kOffer] = std::bit_cast<int>(percent);
    return RewardForDamage(boss, percent);
}

/// Grants the reward that was offered last, whatever the client names.
template <class Event, class Log>
void Take(StoredPlayer& player, GameMode boss, const std::shared_ptr<Log>& log) {
    BegunBattle::End(player, boss);
    if (!player.session.Contains(kOffer)) throw Refusal{Error::BATTLE_END_INVALID};
    const auto gift = RewardForDamage(boss, std::bit_cast<float>(player.session.Get(kOffer)));
    player.session.Remove(kOffer);
    if (BegunBattle::IsOfToday(player)) player.Edit<Event>([&](auto& event) { ++event.countDailyActive; });
    player.Grant(*gift);
    BossLogs::Keep(player, EventBoss::Of(boss), log,
                   gift->ItemQuantities.empty() ? 0 : gift->ItemQuantities[0]);
}

LunarBossStartBattleResponse BeginLunarBoss(StoredPlayer& player, const LunarBossStartBattleRequest&) {
    Begin<EventLunar>(player, GameMode::LUNAR_BOSS);
    return {};
}
LunarBossCompleteBattleResponse CompleteLunarBoss(StoredPlayer& player,
                                                  const LunarBossCompleteBattleRequest& request) {
    return {.gift = Offer(player, GameMode::LUNAR_BOSS, request.percentDealt)};
}
LunarBossConfirmRewardResponse ClaimLunarReward(StoredPlayer& player,
                                                const LunarBossConfirmRewardRequest& request) {
    Take<EventLunar>(player, GameMode::LUNAR_BOSS, request.battleLog);
    return {};
}
LunarBossGetBattleLogResponse ShowLunarLogs(StoredPlayer& player, const LunarBossGetBattleLogRequest&,
                                            GameServer& server) {
    const EventBoss& boss = EventBoss::Of(GameMode::LUNAR_BOSS);
    return {.battleLogs =
                BossLogs::All<LunarBossBattleLog>(player, boss, RewardsOf(boss.mode), server.Players())};
}

NagaBossStartBattleResponse BeginNagaBoss(StoredPlayer& player, const NagaBossStartBattleRequest&) {
    Begin<EventFortuneWheel>(player, GameMode::NAGA_BOSS);
    return {};
}
NagaBossCompleteBattleResponse CompleteNagaBoss(StoredPlayer& player,
                                                const NagaBossCompleteBattleRequest& request) {
    return {.gift = Offer(player, GameMode::NAGA_BOSS, request.percentDealt)};
}
NagaBossConfirmRewardResponse ClaimNagaReward(StoredPlayer& player,
                                              const NagaBossConfirmRewardRequest& request) {
    Take<EventFortuneWheel>(player, GameMode::NAGA_BOSS, request.battleLog);
    return {};
}
NagaBossGetBattleLogResponse ShowNagaLogs(StoredPlayer& player, const NagaBossGetBattleLogRequest&,
                                          GameServer& server) {
    const EventBoss& boss = EventBoss::Of(GameMode::NAGA_BOSS);
    return {.battleLogs =
                BossLogs::All<NagaBossBattleLog>(player, boss, RewardsOf(boss.mode), server.Players())};
}

const Answers answers(BeginLunarBoss, CompleteLunarBoss, kIdempotent<ClaimLunarReward>, ShowLunarLogs,
                      BeginNagaBoss, CompleteNagaBoss, kIdempotent<ClaimNagaReward>, ShowNagaLogs);

}  // namespace
}  // namespace talvenor::backend
