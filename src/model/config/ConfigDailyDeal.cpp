#include "model/config/ConfigDailyDeal.h"

#include <algorithm>

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigDailyDealRecord, id, stage, heroEssence, rareCard, poolItems, gears);
TABLE(ConfigDailyDeal);

int ConfigDailyDealRecord::BestGearRarity() const {
    int best = -1;
    for (const ShopDailyDealItemData& gear : listGears) best = std::max(best, gear.rarity);
    return best;
}

void ConfigDailyDeal::RebuildIndex() {
    for (ConfigDailyDealRecord* record : records) {
        record->heroEssenceData = ReadJson<ShopDailyDealItemData>(record->heroEssence);
        record->rareCardData = ReadJson<ShopDailyDealItemData>(record->rareCard);
        record->listPoolItems = ReadJson<List<ShopDailyDealItemData>>(record->poolItems);
        record->listGears = ReadJson<List<ShopDailyDealItemData>>(record->gears);
    }
}

const ConfigDailyDealRecord* ConfigDailyDeal::GetConfigByStage(int stage) const {
    auto rows = Records();
    for (size_t i = rows.size(); i-- > 0;)
        if (rows[i]->stage <= stage) return rows[i];
    return rows.empty() ? nullptr : rows[0];
}

const ConfigDailyDealRecord* ConfigDailyDeal::GetNextConfigWithNewgearRarity(int stage) const {
    const ConfigDailyDealRecord* current = GetConfigByStage(stage);
    for (const ConfigDailyDealRecord* record : Records())
        if (record->BestGearRarity() > current->BestGearRarity()) return record;
    return nullptr;
}

}  // namespace talvenor
