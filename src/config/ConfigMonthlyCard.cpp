#include "config/ConfigMonthlyCard.h"

#include "config/Columns.h"

namespace talvenor {

COLUMNS(ConfigMonthlyCardRecord, id, firstReward, dailyReward, alias, price, remindMailTitle, remindMailDesc,
        extendDes);
TABLE(ConfigMonthlyCard);

}  // namespace talvenor
