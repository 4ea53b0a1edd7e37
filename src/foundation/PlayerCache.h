#pragma once

#include <string_view>

namespace talvenor {

/// Keys of what the player has chosen for the display, 1 or 0: see Preferences.
struct PlayerCache {
    static constexpr std::string_view NOTCH_OPTION =
        "notchoption";  // keep clear of the notch; off when missing
    static constexpr std::string_view SHAKE_OPTION =
        "shake_option";  // blows shake the camera; on when missing
};

}  // namespace talvenor
