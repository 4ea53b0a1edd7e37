#include "model/config/ConfigHeroGrowthPack.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigHeroGrowthPackRecord, id, catalogId, free, offer, bgName);
TABLE(ConfigHeroGrowthPack);

void ConfigHeroGrowthPack::RebuildIndex() {
    for (ConfigHeroGrowthPackRecord* pack : records) {
        pack->ListFreeReward = ReadJson<List<PackageInfo>>(pack->free);
        pack->ListOfferReward = ReadJson<List<PackageInfo>>(pack->offer);
    }
}

}  // namespace talvenor
