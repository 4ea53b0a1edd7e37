#include "model/config/ConfigGemShop.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigGemShopRecord, id, productId, displayName, description, icon, price, gemReward, vipExp,
        discountPercent, discountPackRelated);
TABLE(ConfigGemShop);

void ConfigGemShop::RebuildIndex() {
    gemShopRecords_.clear();
    gemShopDiscountRecords_.clear();
    for (const ConfigGemShopRecord* pack : Records())
        (pack->discountPercent == 50 ? gemShopDiscountRecords_ : gemShopRecords_).push_back(pack);
}

}  // namespace talvenor
