#pragma once

namespace talvenor {

/// Reasons why the server gives a player a bundle of rewards.
struct GiftSource {
    static constexpr int ACCOUNT_LEVEL_UP = 1;
    static constexpr int VIP_LEVEL_UP = 2;
};

}  // namespace talvenor
