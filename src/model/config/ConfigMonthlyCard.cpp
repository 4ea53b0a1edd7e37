#include "model/config/ConfigMonthlyCard.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(ConfigMonthlyCardRecord, id, firstReward, dailyReward, alias, price, remindMailTitle, remindMailDesc,
        extendDes);
TABLE(ConfigMonthlyCard);

}  // namespace talvenor
