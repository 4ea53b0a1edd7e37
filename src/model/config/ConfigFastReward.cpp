#include "model/config/ConfigFastReward.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigFastRewardRecord, id, consumeMinutes, gemPrice);
TABLE(ConfigFastReward);

}  // namespace talvenor
