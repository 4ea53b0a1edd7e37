#include "Receipts.h"

#include <cmath>
#include <cstdlib>
#include <string>

#include "Answers.h"
#include "Secrets.h"
#include "config/ConfigGemShop.h"
#include "config/ConfigLimitOfferProduct.h"
#include "config/GameConfigManager.h"
#include "engine/math/Numbers.h"
#include "net/codes/NetAPIErrorCode.h"
#include "shop/Products.h"

namespace talvenor::backend {

void LeaveReceipt(StoredPlayer& player, std::string_view productId) {
    const Text id = RandomDigits(8);
    const bool isGems = GameConfigManager::ConfigGemShop->GetConfigRecordByCatalog(productId);
    const bool isOffer = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId);
    player.items[id] = {.ItemInstanceId = id,
                        .ItemId = productId,
                        .ItemClass = isGems    ? "GemShop"
                                     : isOffer ? "LimitOfferReceipt"
                                               : "StoreReceipt"};
}

void TakeReceipt(StoredPlayer& player, std::string_view productId) {
    const ItemInstance* receipt = player.FindItem(productId);
    const std::string price(Products::ListPrice(productId));
    if (!receipt || price.empty()) throw Refusal{NetAPIErrorCode::IAP_ITEM_NOT_FOUND};
    player.items.Remove(Text(receipt->ItemInstanceId));
    int& spent = player.statistics["spend"];
    spent = SaturatedSum(spent, static_cast<int>(std::lround(std::strtod(price.c_str(), nullptr))));
}

}  // namespace talvenor::backend
