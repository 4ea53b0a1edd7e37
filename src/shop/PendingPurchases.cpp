#include "shop/PendingPurchases.h"

#include "data/ClientDataPlayer.h"
#include "net/api/ServerAPINetwork.h"
#include "shop/Purchase.h"

namespace talvenor {

static const bool claimsAtLogin = (APINetworkHandler::OnFirstConnected().Add<&ClaimPendingPurchases>(), true);

void ClaimPendingPurchases(ClientDataPlayer& player) {
    for (const auto& [id, item] : player.Inventory.All())
        if (Purchase::Claim(item->ItemId, player) && item->ItemClass != "GemShop") return;
}

}  // namespace talvenor
