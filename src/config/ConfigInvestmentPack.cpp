#include "config/ConfigInvestmentPack.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigInvestmentPackRecord, id, requireChapter, gainGem);
TABLE(ConfigInvestmentPack);

}  // namespace talvenor
