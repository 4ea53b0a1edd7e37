#include "model/config/ConfigGiftBox.h"

#include <stdexcept>

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigGiftBoxRecord, id, catalogId, title, description, gem, gold, accountExp, heroExp, heroEssence,
        vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems, period, catalogClazz, clanCoin);
TABLE(ConfigGiftBox);

void ConfigGiftBox::RebuildIndex() {
    for (ConfigGiftBoxRecord* box : records) {
        if (GetConfigByCatalog(box->catalogId) != box)
            throw std::invalid_argument("two gift boxes have the catalog id " + box->catalogId);
        ReadItems(box->idOfItems, box->quantityOfItems, box->IdOfItems, box->QuantityOfItems);
    }
}

}  // namespace talvenor
