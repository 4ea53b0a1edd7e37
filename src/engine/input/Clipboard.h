#pragma once

#include <string>

namespace talvenor {

/// The text that the player has copied, in the game or in another program.
struct Clipboard {
    static std::string Get();
    static void Set(const std::string& text);
};

}  // namespace talvenor
