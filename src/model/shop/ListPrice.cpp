#include "model/shop/ListPrice.h"

#include "model/config/ConfigBattlePass.h"
#include "model/config/ConfigGemShop.h"
#include "model/config/ConfigLimitOfferProduct.h"
#include "model/config/ConfigLoginPackOffer.h"
#include "model/config/ConfigMonthlyCard.h"
#include "model/config/ConfigSubscription.h"
#include "model/config/GameConfigManager.h"

namespace talvenor {

std::string_view Products::ListPrice(std::string_view productId) {
    using Tables = GameConfigManager;
    if (const auto* offer = Tables::ConfigLimitOfferProduct->GetConfigRecordByProductId(productId))
        return offer->price;
    if (const auto* gems = Tables::ConfigGemShop->GetConfigRecordByCatalog(productId)) return gems->price;
    if (const auto* card = Tables::ConfigMonthlyCard->GetConfigByFirstRewardCatalog(productId))
        return card->price;
    if (const auto* pass = Tables::ConfigBattlePassIAP->GetConfigByProduct(productId)) return pass->price;
    if (const auto* perks = Tables::configSubscription->GetConfigById(productId)) return perks->price;
    if (const auto* pack =
            Tables::ConfigLoginPackOffer->Find(&ConfigLoginPackOfferRecord::productId, productId))
        return pack->price;
    return {};
}

}  // namespace talvenor
