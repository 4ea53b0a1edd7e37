#pragma once

#include <string>

namespace talvenor {

/// What the player has copied, here or in another program.
struct Clipboard {
    static std::string Get();
    static void Set(const std::string& text);
};

}  // namespace talvenor
