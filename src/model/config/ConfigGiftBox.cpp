#include "model/config/ConfigGiftBox.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigGiftBoxRecord, id, catalogId, title, description, gem, gold, accountExp, heroExp, heroEssence,
        vipPoint, arenaTicket, collectorToken, idOfItems, quantityOfItems, period, catalogClazz, clanCoin);
TABLE(ConfigGiftBox);

void ConfigGiftBox::RebuildIndex() {
    for (ConfigGiftBoxRecord* box : records)
        ReadItems(box->idOfItems, box->quantityOfItems, box->IdOfItems, box->QuantityOfItems);
}

}  // namespace talvenor
