#include "model/config/ConfigSpecialOffer.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigSpecialOfferProductRecord, productId, title, price, maskCatalogItem);
TABLE(ConfigSpecialOfferProduct);
COLUMNS(ConfigSpecialOfferRewardRecord, packageId, title, description, imageURI, itemReward);
TABLE(ConfigSpecialOfferReward);

void ConfigSpecialOfferReward::RebuildIndex() {
    for (ConfigSpecialOfferRewardRecord* offer : records)
        offer->rewardData = ReadJson<PFSpecialOfferRewardData>(offer->itemReward);
}

}  // namespace talvenor
