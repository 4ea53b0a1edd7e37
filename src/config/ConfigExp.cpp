/*
 * Registers the table of experience per level, accumulated and needed.
 */
#include "config/ConfigExp.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigExpRecord, level, expAccumulated, expNeededToLevelUp);
TABLE(ConfigExp);

}  // namespace talvenor
