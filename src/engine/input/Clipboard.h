#pragma once

#include <string>

namespace talvenor {

/// The text that was copied last, in the game or in another program.
struct Clipboard {
    static std::string Get();
    static void Set(const std::string& text);
};

}  // namespace talvenor
