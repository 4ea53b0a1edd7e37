/*
 * Registers the table that sets minutes against a gem price.
 */
#include "config/ConfigFastReward.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigFastRewardRecord, id, consumeMinutes, gemPrice);
TABLE(ConfigFastReward);

}  // namespace talvenor
