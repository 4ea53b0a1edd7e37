#include "shop/PendingPurchases.h"

#include <vector>

#include "data/ClientDataPlayer.h"
#include "engine/core/Messages.h"
#include "foundation/MessageType.h"
#include "net/api/ServerAPINetwork.h"
#include "shop/Purchase.h"

namespace talvenor {

static const bool claimsAtLogin = [] {
    APINetworkHandler::OnFirstConnected().Add<&ClaimPendingPurchases>();
    Messages::Of(MessageType::OnReLoginSuccessful).Add([](const Message&) {
        if (ClientDataPlayer* me = ClientDataPlayer::PlayerMe()) ClaimPendingPurchases(*me);
    });
    return true;
}();

/// Asks for the last of them; where it is refused, for the one before it.
static void ClaimOne(std::vector<Text> products) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    while (me && !products.empty()) {
        const Text product = products.back();
        products.pop_back();
        if (Purchase::Claim(product, *me, [products](const auto& reward) {
                if (!reward) ClaimOne(products);
            }))
            return;
    }
}

void ClaimPendingPurchases(ClientDataPlayer& player) {
    std::vector<Text> others;
    for (const auto& [id, item] : player.Inventory.All())
        if (item->ItemClass == "GemShop")
            Purchase::Claim(item->ItemId, player);
        else
            others.insert(others.begin(), item->ItemId);
    ClaimOne(std::move(others));
}

}  // namespace talvenor
