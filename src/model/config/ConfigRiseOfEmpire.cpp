#include "model/config/ConfigRiseOfEmpire.h"

#include "model/config/Cells.h"
#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigRiseOfEmpireRecord, id, epicHeroesNeeded, rewards, containerTitle);
TABLE(ConfigRiseOfEmpire);

void ConfigRiseOfEmpire::RebuildIndex() {
    for (ConfigRiseOfEmpireRecord* record : records)
        record->rewardMap = ReadJson<Map<Text, int>>(record->rewards);
}

}  // namespace talvenor
