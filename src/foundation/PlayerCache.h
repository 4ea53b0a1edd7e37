#pragma once

#include <string_view>

namespace talvenor {

/// Keys of the player's display options in Preferences. Their values are 1 or 0.
struct PlayerCache {
    static constexpr std::string_view NOTCH_OPTION =
        "notchoption";  // keep clear of the notch; off by default
    static constexpr std::string_view SHAKE_OPTION = "shake_option";  // hits shake the camera; on by default
};

}  // namespace talvenor
