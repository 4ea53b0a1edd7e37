#include "model/items/CatalogItem.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(CatalogItemContainer, MEMBERS(ItemContents, VirtualCurrencyContents));
DESCRIBE(CatalogItem,
         MEMBERS(ItemId, ItemClass, DisplayName, Description, CustomData, ItemImageUrl, Container,
                 VirtualCurrencyPrices, RealCurrencyPrices));

}  // namespace talvenor
