#include "model/config/Rewards.h"

#include <algorithm>

#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "model/items/ItemRewardType.h"

namespace talvenor {

void AddReward(GiftPack& pack, std::string_view id, int amount) {
    if (id == "FP")
        pack.IncPrimitiveInt(id, amount);
    else if (GameShareUtils::IsItemCurrency(id))
        pack.IncCurrency(id, amount);
    else
        pack.AddItem(id, amount);
}

GiftPack ToGiftPack(const Map<Text, int>& rewards) {
    GiftPack pack;
    for (const auto& [id, amount] : rewards) AddReward(pack, id, amount);
    return pack;
}

void AddItems(GiftPack& pack, const List<Text>& ids, const List<int>& quantities) {
    for (size_t i = 0; i < std::min(ids.size(), quantities.size()); ++i) pack.AddItem(ids[i], quantities[i]);
}

std::vector<std::pair<ItemRewardType, int>> HeroAndGears(int hero, const List<int>& gears) {
    std::vector<std::pair<ItemRewardType, int>> rewards;
    if (hero > 0) rewards.emplace_back(ItemRewardType::HERO, hero);
    for (int gear : gears) rewards.emplace_back(ItemRewardType::GEAR, gear);
    return rewards;
}

}  // namespace talvenor
