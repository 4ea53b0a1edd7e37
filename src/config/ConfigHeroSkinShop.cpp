#include "config/ConfigHeroSkinShop.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroSkinShopRecord, id, productId, discountProductId, skinId, price, priceDiscount, alias,
        displayName, description, vipPoint, vipPointDiscount, available, bannerName);
TABLE(ConfigHeroSkinShop);

}  // namespace talvenor
