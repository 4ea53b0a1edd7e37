#include "model/config/ConfigHeroSkinShop.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroSkinShopRecord, id, productId, discountProductId, skinId, price, priceDiscount, alias,
        displayName, description, vipPoint, vipPointDiscount, available, bannerName);
TABLE(ConfigHeroSkinShop);

}  // namespace talvenor
