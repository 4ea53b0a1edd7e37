#pragma once

#include <string_view>

#include "model/items/ItemRewardType.h"
#include "model/shop/CurrencyType.h"

namespace talvenor {

/// What the game knows about a currency: "GO" is gold. "FP" is fame points here, but friend points in
/// rewards and prices.
struct CurrencyInfo {
    std::string_view code;
    CurrencyType type;
    ItemRewardType reward;
    int picture;  // number of its picture in texts

    /// These return the entry of a currency. The entry has an empty code if there is no such currency.
    static const CurrencyInfo& Of(std::string_view code);
    static const CurrencyInfo& Of(CurrencyType type);
};

}  // namespace talvenor
