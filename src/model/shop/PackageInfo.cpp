#include "model/shop/PackageInfo.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(PackageInfo, id, icon, t, d, r, minVipRequired, maxVipRequired, packageId, limit, vipPoint);
COLUMNS(ShopDailyDealItemData, itemId, rarity, quantity, gem, gold, saleOff);

}  // namespace talvenor
