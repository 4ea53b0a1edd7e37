#pragma once

#include <optional>
#include <string>

namespace talvenor::backend {

class PlayerStore;

/// What the account service publishes about players, as clients read it.
struct PublishedBoards {
    /// Returns the text that is published under a key, or nothing if the key is unknown.
    static std::optional<std::string> Find(const std::string& key, PlayerStore& players);

    static std::string HallOfFame(int server, PlayerStore& players);
};

}  // namespace talvenor::backend
