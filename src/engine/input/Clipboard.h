#pragma once

#include <string>

namespace talvenor {

/// What the player has copied, to use it in other programs.
struct Clipboard {
    static void Set(const std::string& text);
};

}  // namespace talvenor
