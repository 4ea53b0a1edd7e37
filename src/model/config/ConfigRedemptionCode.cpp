#include "model/config/ConfigRedemptionCode.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigRedemptionCodeRecord, id, catalogId, code, title, description, activeAt, expiredAt, gem, gold,
        accountExp, heroExp, heroEssence, vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems,
        period);
TABLE(ConfigRedemptionCode);

void ConfigRedemptionCode::RebuildIndex() {
    for (ConfigRedemptionCodeRecord* code : records)
        ReadItems(code->idOfItems, code->quantityOfItems, code->IdOfItems, code->QuantityOfItems);
}

}  // namespace talvenor
