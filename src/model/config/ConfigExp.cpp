#include "model/config/ConfigExp.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigExpRecord, level, expAccumulated, expNeededToLevelUp);
TABLE(ConfigExp);

}  // namespace talvenor
