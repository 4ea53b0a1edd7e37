#include "BossRewards.h"

#include "foundation/ExtensionMethods.h"
#include "model/config/ConfigClan.h"
#include "model/config/ConfigReward.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"

namespace talvenor::backend {

std::shared_ptr<GiftPack> BossRewards::ForDamage(int64_t damage, const List<BossItemRate>& drops) {
    auto reward = std::make_shared<GiftPack>(ConfigReward::Of("GREAT_BOSS"));
    reward->IncGold(ConfigClanBossReward::GetGoldRewardByDamage(damage));
    if (const auto* tier = GameConfigManager::configClanBossReward->GetConfigByDamage(damage)) {
        reward->IncClanCoin(tier->clanCoinPerBattle);
        for (int chest = 0; chest < tier->itemChest; ++chest) AddOneOf(*reward, drops);
    }
    return reward;
}

void BossRewards::AddOneOf(GiftPack& reward, const List<BossItemRate>& drops) {
    if (drops.empty()) return;
    const auto drop = Extensions::GetRandomByWeight(drops, [](const auto& one) { return one.dropRate; });
    reward.AddItems({{drop.itemId, drop.quantity}});
}

}  // namespace talvenor::backend
