#include "platform/Products.h"

#include "data/PFCatalog.h"
#include "model/config/ConfigBeginnerAndAdvancePack.h"
#include "model/items/GameShareUtils.h"
#include "model/items/GiftPack.h"
#include "platform/InAppStore.h"

namespace talvenor {

std::string Products::PriceOf(std::string_view productId, std::string_view ownPrice) {
    std::string price = InAppStore::Instance()->PriceOf(productId);
    return !price.empty() ? price : std::string(ownPrice.empty() ? ListPrice(productId) : ownPrice);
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
