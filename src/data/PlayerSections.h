#pragma once

#include <memory>

#include "data/KeyEquippedGear.h"
#include "heroes/progression/ShopResonate.h"

namespace talvenor {

struct BountyHunter;

/// The documents that a player's data consists of, beside numbers and items.
struct PFData {
    struct Shop {
        ShopResonate shopResonate;
    };
    struct Activity {
        std::shared_ptr<BountyHunter> bounty;  // null until the board is open
    };
    talvenor::KeyEquippedGear KeyEquippedGear;
    Shop KeyShop;
    Activity KeyActivity;
};

}  // namespace talvenor
