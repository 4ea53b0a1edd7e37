#pragma once

#include "engine/values/Text.h"

namespace talvenor {

/// An amount of something, as tables and offers name it.
struct CustomItemReward {
    Text itemId;  // or a currency such as "GE", or "vipExp"
    int quantity = 0;
    Text customData;
};

}  // namespace talvenor
