#include "model/config/ConfigArena.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigArenaRecord, id, catalogItemId, name, avatar, pathModel, rarity, cost, note);
TABLE(ConfigArena);
COLUMNS(ConfigArenaRewardRecord, id, desc, rangeRank, gemDailyReward, gemSeasonReward, medalDailyReward);
TABLE(ConfigArenaReward);

const ConfigArenaRewardRecord* ConfigArenaReward::GetConfigByRank(int rank) const {
    for (const ConfigArenaRewardRecord* band : Records())
        if (band->rangeRank >= rank) return band;
    return Records().empty() ? nullptr : Records().back();
}

}  // namespace talvenor
