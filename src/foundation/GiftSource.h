#pragma once

namespace talvenor {

/// Where a bundle of rewards from the server comes from.
struct GiftSource {
    static constexpr int ACCOUNT_LEVEL_UP = 1;
    static constexpr int VIP_LEVEL_UP = 2;
};

}  // namespace talvenor
