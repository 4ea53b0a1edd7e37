#include "BegunBattle.h"
#include "battle/BossBattleLog.h"
#include "config/ConfigWorldBossReward.h"
#include "config/GameConfigManager.h"
#include "net/messages/BossMessages.h"
#include "net/messages/EventMessages.h"
#include "shop/GiftPack.h"

// Fights against bosses: what they have taken is paid by the tables.

namespace talvenor::backend {
namespace {

using Reward = std::shared_ptr<GiftPack>;

Reward ForShare(const BossRewardTable& tiers, float percent, int gold) {
    auto reward = std::make_shared<GiftPack>();
    reward->IncGold(gold);
    const auto* tier = tiers.GetConfigByPercentDealt(percent);
    if (tier && tier->amount > 0 && !tier->catalogId.empty()) reward->AddItem(tier->catalogId, tier->amount);
    return reward;
}

LunarBossStartBattleResponse BeginLunarBoss(StoredPlayer& player, const LunarBossStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::LUNAR_BOSS);
    return {};
}
/// Only an offer: the player may try again first.
LunarBossCompleteBattleResponse OfferLunarBoss(StoredPlayer&, const LunarBossCompleteBattleRequest& request) {
    const float percent = request.percentDealt;
    return {.gift = ForShare(*GameConfigManager::ConfigLunarBossReward, percent,
                             ConfigLunarBossReward::GetGoldRewardByPercentDealt(percent))};
}
LunarBossConfirmRewardResponse TakeLunarBoss(StoredPlayer& player,
                                             const LunarBossConfirmRewardRequest& request) {
    BegunBattle::End(player, GameMode::LUNAR_BOSS);
    if (request.gift) player.Grant(*request.gift);
    return {};
}

NagaBossStartBattleResponse BeginNagaBoss(StoredPlayer& player, const NagaBossStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::NAGA_BOSS);
    return {};
}
NagaBossCompleteBattleResponse OfferNagaBoss(StoredPlayer&, const NagaBossCompleteBattleRequest& request) {
    return {.gift = ForShare(*GameConfigManager::ConfigNagaBossReward, request.percentDealt, 0)};
}
NagaBossConfirmRewardResponse TakeNagaBoss(StoredPlayer& player,
                                           const NagaBossConfirmRewardRequest& request) {
    BegunBattle::End(player, GameMode::NAGA_BOSS);
    if (request.gift) player.Grant(*request.gift);
    return {};
}

WorldBossStartBattleResponse BeginWorldBoss(StoredPlayer& player, const WorldBossStartBattleRequest&) {
    BegunBattle::Begin(player, GameMode::WORLD_BOSS);
    return {};
}
WorldBossBattleCompleteResponse CompleteWorldBoss(StoredPlayer& player,
                                                  const WorldBossBattleCompleteRequest& request) {
    BegunBattle::End(player, GameMode::WORLD_BOSS);
    const float percent = request.percentDealt;
    WorldBossBattleCompleteResponse answer{
        .gift = ForShare(*GameConfigManager::ConfigWorldBossReward, percent,
                         ConfigWorldBossReward::GetGoldRewardByPercentDealt(percent))};
    player.Grant(*answer.gift);
    return answer;
}

LostSigilCompletedResponse CompleteLostSigil(StoredPlayer& player, const LostSigilCompletedRequest&) {
    BegunBattle::End(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}
LostSigilBeginResponse BeginLostSigil(StoredPlayer& player, const LostSigilBeginRequest&) {
    BegunBattle::Begin(player, GameMode::EVENT_LOST_SIGIL);
    return {};
}

const Answers answers(BeginLunarBoss, OfferLunarBoss, TakeLunarBoss, BeginNagaBoss, OfferNagaBoss,
                      TakeNagaBoss, BeginWorldBoss, CompleteWorldBoss, BeginLostSigil, CompleteLostSigil);

}  // namespace
}  // namespace talvenor::backend
