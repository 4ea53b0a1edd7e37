#pragma once

#include "engine/values/List.h"
#include "foundation/StringKeyValue.h"

namespace talvenor {

/// The contents of a special offer.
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

struct PFSpecialOfferCharacterDetail {
    int id = 0, exp = 0;
};
struct PFUserSpecialOffer {
    Text id, t;
    int r = 0;
};

}  // namespace talvenor
