#include "model/data/PFSpecialOfferRewardData.h"

#include "model/config/Columns.h"

namespace talvenor {

COLUMNS(PFSpecialOfferRewardData, productId, titleLimit, titleDiscount, goldReward, gemReward, hero,
        randomHero, chest, isLocked);

}  // namespace talvenor
