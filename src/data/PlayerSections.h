#pragma once

#include <memory>

#include "data/KeyEquippedGear.h"
#include "heroes/progression/ShopResonate.h"
#include "shop/ShopPacks.h"

namespace talvenor {

struct BountyHunter;

/// The documents that a player's data consists of, beside numbers and items.
struct PFData {
    struct Shop {
        ShopResonate shopResonate;
        BoughtLimitOfferDestiny boughtLimitOfferDestiny;
    };
    struct Activity {
        std::shared_ptr<BountyHunter> bounty;  // null until the board is open: the bounty mode will write it
    };
    talvenor::KeyEquippedGear KeyEquippedGear;
    Shop KeyShop;
    Activity KeyActivity;
};

}  // namespace talvenor
