#pragma once

#include <functional>
#include <vector>

#include "engine/values/DateTime.h"
#include "model/shop/StoreOffer.h"

namespace talvenor {

/// The offers that a store has for the player now.
struct StoreStock {
    std::vector<StoreOffer> offers;
    int bought = 0;        // a bit for each offer
    DateTime until;        // when the store replaces its offers
    int refreshPrice = 0;  // price in gems for new offers at once

    bool IsBought(size_t place) const { return place < 32 && bought >> place & 1; }

    /// Returns the place of the offer with the greatest discount, or else of the dearest one.
    int Best() const;

    /// Returns the stock of a store of UIStoreTab. It is empty if the server has sent none.
    static StoreStock Of(StoreType store);
    /// Pays for new offers, and calls `done` when they have arrived.
    static void Refresh(StoreType store, std::function<void()> done);
};

}  // namespace talvenor
