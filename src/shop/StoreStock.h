#pragma once

#include <functional>
#include <vector>

#include "engine/values/DateTime.h"
#include "model/shop/StoreOffer.h"

namespace talvenor {

/// What a store offers the player now.
struct StoreStock {
    std::vector<StoreOffer> offers;
    int bought = 0;        // a bit for each offer
    DateTime until;        // when the store changes it
    int refreshPrice = 0;  // of a new stock at once, in gems

    bool IsBought(size_t place) const { return place < 32 && bought >> place & 1; }

    /// Empty without a player, and for a store that has nothing yet.
    static StoreStock Of(StoreType store);
    /// Pays for a new one; runs `done` when it is there.
    static void Refresh(StoreType store, std::function<void()> done);
};

}  // namespace talvenor
