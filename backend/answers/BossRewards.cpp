#include "BossRewards.h"

#include "engine/math/Random.h"
#include "model/config/ConfigClan.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

std::shared_ptr<GiftPack> BossRewards::ForDamage(int64_t damage) {
    auto reward = std::make_shared<GiftPack>();
    reward->IncGold(ConfigClanBossReward::GetGoldRewardByDamage(damage));
    if (const auto* tier = GameConfigManager::configClanBossReward->GetConfigByDamage(damage))
        reward->IncClanCoin(tier->clanCoinPerBattle);
    return reward;
}

void BossRewards::AddOneOf(GiftPack& reward, const List<BossItemRate>& drops) {
    float all = 0;
    for (const BossItemRate& drop : drops) all += drop.dropRate;
    float luck = Random::Battle().Float(0, all);
    for (const BossItemRate& drop : drops)
        if ((luck -= drop.dropRate) <= 0) return reward.AddItems({{drop.itemId, drop.quantity}});
}

}  // namespace talvenor::backend
