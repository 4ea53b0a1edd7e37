#include "shop/Products.h"

#include "config/ConfigBattlePass.h"
#include "config/ConfigBeginnerAndAdvancePack.h"
#include "config/ConfigGemShop.h"
#include "config/ConfigLimitOfferProduct.h"
#include "config/ConfigLoginPackOffer.h"
#include "config/ConfigMonthlyCard.h"
#include "config/ConfigSubscription.h"
#include "config/GameConfigManager.h"
#include "data/PFCatalog.h"
#include "items/GameShareUtils.h"
#include "items/GiftPack.h"
#include "platform/InAppStore.h"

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
    for (const auto* pack : Tables::ConfigLoginPackOffer->Records())
        if (pack->productId == productId) return pack->price;
    return {};
}

std::string Products::PriceOf(std::string_view productId) {
    std::string price = InAppStore::Instance()->PriceOf(productId);
    return price.empty() ? std::string(ListPrice(productId)) : price;
}

std::shared_ptr<GiftPack> Products::ContentsOf(std::string_view catalogId) {
    const auto contents = std::make_shared<GiftPack>();
    GameShareUtils::ConvertCatalogContainerToGiftPack(PFCatalog::FindCatalogItem(catalogId), *contents);
    return contents;
}
std::shared_ptr<GiftPack> Products::ContentsOf(const ConfigBeginnerAndAdvancePackRecord& pack) {
    return pack.catalogId.empty() ? std::make_shared<GiftPack>(pack.ConvertToGiftPack())
                                  : ContentsOf(pack.catalogId);
}

}  // namespace talvenor
