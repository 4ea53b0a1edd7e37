#include "Receipts.h"

#include <cmath>
#include <cstdlib>
#include <string>

#include "Answers.h"
#include "Bundles.h"
#include "SavedKey.h"
#include "Secrets.h"
#include "engine/describe/Json.h"
#include "engine/math/Numbers.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/GameConfigManager.h"
#include "model/shop/ListPrice.h"

namespace talvenor::backend {

static const SavedKey kContent("content of a receipt");

static GiftPack ContentOf(std::string_view productId) {
    GiftPack content;
    if (const auto* gems = GameConfigManager::ConfigGemShop->GetConfigRecordByCatalog(productId)) {
        content.IncGem(gems->gemReward);
        content.IncVipExp(gems->vipExp);
    }
    const auto* pack = GameConfigManager::ConfigBeginnerAndAdvancePack->Find(
        &ConfigBeginnerAndAdvancePackRecord::productId, productId);
    return pack ? Bundle(*pack) : content;
}

void AddReceipt(StoredPlayer& player, std::string_view productId) {
    const Text id = RandomHex(8);
    const bool isGems = GameConfigManager::ConfigGemShop->GetConfigRecordByCatalog(productId);
    const bool isOffer = GameConfigManager::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId);
    player.items[id] = {.ItemInstanceId = id,
                        .ItemId = productId,
                        .ItemClass = isGems    ? "GemShop"
                                     : isOffer ? "LimitOfferReceipt"
                                               : "StoreReceipt",
                        .CustomData = {{kContent.text, ToJson(ContentOf(productId))}}};
}

GiftPack RedeemReceipt(StoredPlayer& player, std::string_view productId) {
    const ItemInstance* receipt = player.FindItem(productId);
    const std::string price(Products::ListPrice(productId));
    if (!receipt || price.empty()) throw Refusal{Error::IAP_ITEM_NOT_FOUND};
    const Text* paid = receipt->CustomData.Find(kContent.text);  // null if an earlier version wrote it
    GiftPack content = paid ? *FromJson<GiftPack>(*paid) : ContentOf(productId);
    player.items.Remove(Text(receipt->ItemInstanceId));
    int& spent = player.statistics["spend"];
    spent = SaturatedSum(spent, static_cast<int>(std::lround(std::strtod(price.c_str(), nullptr))));
    return content;
}

}  // namespace talvenor::backend
