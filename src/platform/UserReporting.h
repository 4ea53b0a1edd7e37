#pragma once

#include <string_view>

namespace talvenor {

/// What players write to the makers of the game. On a computer it isn't sent, but kept in the file
/// "feedback.txt" of the player's data folder, the newest last.
struct UserReporting {
    static void Report(std::string_view summary, std::string_view platformVersion);
};

}  // namespace talvenor
