#pragma once

#include <string_view>

#include "model/items/ItemRewardType.h"
#include "model/shop/CurrencyType.h"

namespace talvenor {

/// What the game knows about a currency: "GO" is gold.
struct CurrencyInfo {
    std::string_view code;
    CurrencyType type;
    ItemRewardType reward;
    int picture;  // its number in texts

    /// Without a code for what is no currency.
    static const CurrencyInfo& Of(std::string_view code);
    static const CurrencyInfo& Of(CurrencyType type);
};

}  // namespace talvenor
