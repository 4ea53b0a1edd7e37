#include "model/config/ConfigInvestmentPack.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigInvestmentPackRecord, id, requireChapter, gainGem);
TABLE(ConfigInvestmentPack);

}  // namespace talvenor
