#include "AccountOperations.h"
#include "PlayerStore.h"
#include "Receipts.h"
#include "model/shop/ListPrice.h"

namespace talvenor::backend {
namespace {

/// Stands in for the store of a phone: every purchase succeeds, and nothing costs money. A product isn't sold
/// again before it is handed out, or else a client could fill the player's record with receipts.
Json ConfirmPurchase(AccountRequest& request) {
    const std::string product = request.Required("ProductId");
    if (Products::ListPrice(product).empty()) throw kInvalidParams;
    if (!request.player->FindItem(product))
        request.players.Change(*request.player, [&] { AddReceipt(*request.player, product); });
    return Json::object();
}

const AccountOperations operations{{"ConfirmPurchase", ConfirmPurchase}};

}  // namespace
}  // namespace talvenor::backend
