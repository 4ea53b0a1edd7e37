#pragma once

#include "engine/values/List.h"
#include "foundation/StringKeyValue.h"

namespace talvenor {

/// What a special offer holds.
struct PFSpecialOfferRewardData {
    Text productId;
    StringKeyValue titleLimit;
    Text titleDiscount;
    int goldReward = 0, gemReward = 0;
    Text hero;
    List<int> randomHero;
    Text chest;
    int isLocked = 0;
};

}  // namespace talvenor
