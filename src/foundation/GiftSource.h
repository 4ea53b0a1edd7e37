#pragma once

namespace talvenor {

/// Values of GiftPack::source.
struct GiftSource {
    static constexpr int ACCOUNT_LEVEL_UP = 1;
    static constexpr int VIP_LEVEL_UP = 2;
};

}  // namespace talvenor
