#include "model/config/ConfigExchangeItem.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(LostSigilItemRequired, beast, elf, goblin, human, undead, demon, god, naga);
COLUMNS(ConfigExchangeItemRecord, id, itemId, quantity, maxCanExchange, itemRequired, stageRequired);
TABLE(ConfigExchangeItemLostSigil);
TABLE(ConfigExchangeItemSingle);

void ConfigExchangeItemLostSigil::RebuildIndex() {
    ItemRequired.clear();
    for (const ConfigExchangeItemRecord* offer : Records())
        ItemRequired[offer->id] = ReadJson<LostSigilItemRequired>(offer->itemRequired);
}

void ConfigExchangeItemSingle::RebuildIndex() {
    ItemRequired.clear();
    for (const ConfigExchangeItemRecord* offer : Records())
        ItemRequired[offer->id] = ReadIntOrZero(offer->itemRequired);
}

}  // namespace talvenor
