#include "shop/PendingPurchases.h"

#include <vector>

#include "data/Me.h"
#include "engine/core/Log.h"
#include "model/config/GameConfigManager.h"
#include "model/items/GiftPack.h"
#include "net/api/ServerAPINetwork.h"
#include "platform/Products.h"
#include "shop/Purchase.h"

namespace talvenor {

static const bool claimsAtLogin = (APINetworkHandler::OnFirstConnected().Add<&ClaimPendingPurchases>(), true);

/// Hands the reward to the menu, which shows it once the menu is open.
static void QueueReward(const std::shared_ptr<GiftPack>& reward) {
    ClientDataPlayer* me = PlayerMe();
    if (me && reward && !reward->IsEmpty()) me->Data.ServerRewards.push_back(reward);
}

/// Claims items from the last one on, until one of them isn't a pack of gems.
static void ClaimOneByOne(std::vector<ItemRef> items) {
    const ClientDataPlayer* me = PlayerMe();
    while (me && !items.empty()) {
        const ItemRef item = std::move(items.back());
        items.pop_back();
        const auto goOn = [items](const auto& reward) {
            reward ? QueueReward(reward) : ClaimOneByOne(items);
        };
        const bool isGems = item->ItemClass == "GemShop";
        if (!Purchase::Claim(item->ItemId, *me, isGems ? &QueueReward : Purchase::Granted(goOn)))
            LogError("Pending item with unknown shop {}", item->ItemId);
        else if (!isGems)
            return;
    }
}

void ClaimPendingPurchases(ClientDataPlayer& player) {
    GameConfigManager::LoadAll();  // the tables that describe the products may not be loaded yet
    std::vector<ItemRef> items;
    for (const auto& [id, item] : player.Inventory.All())
        if (!Products::ListPrice(item->ItemId).empty()) items.insert(items.begin(), item);
    ClaimOneByOne(std::move(items));
}

}  // namespace talvenor
