#include "Receipts.h"

#include <cmath>
#include <cstdlib>
#include <string>

#include "Answers.h"
#include "Secrets.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/GameConfigManager.h"
#include "model/shop/ListPrice.h"

namespace talvenor::backend {

void AddReceipt(StoredPlayer& player, std::string_view productId) {
    const Text id = RandomHex(8);
    const bool isGems = GameConfigManager::ConfigGemShop->GetConfigRecordByCatalog(productId);
    const bool isOffer = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId);
    player.items[id] = {.ItemInstanceId = id,
                        .ItemId = productId,
                        .ItemClass = isGems    ? "GemShop"
                                     : isOffer ? "LimitOfferReceipt"
                                               : "StoreReceipt"};
}

void RedeemReceipt(StoredPlayer& player, std::string_view productId) {
    const ItemInstance* receipt = player.FindItem(productId);
    const std::string price(Products::ListPrice(productId));
    if (!receipt || price.empty()) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    player.items.Remove(Text(receipt->ItemInstanceId));
    int& spent = player.statistics["spend"];
    spent = SaturatedSum(spent, static_cast<int>(std::lround(std::strtod(price.c_str(), nullptr))));
}

}  // namespace talvenor::backend
