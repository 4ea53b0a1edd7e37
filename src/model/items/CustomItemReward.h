#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// An amount of an item or a currency, as tables and offers write it.
struct CustomItemReward {
    Text itemId;  // or a currency such as "GE", or "vipExp"
    int quantity = 0;
    Text customData;
};

}  // namespace talvenor
