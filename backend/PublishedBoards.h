#pragma once

#include <optional>
#include <string>

namespace talvenor::backend {

class PlayerStore;

/// What the account service publishes about players, as clients read it. It is worked out when somebody asks.
struct PublishedBoards {
    /// Returns nothing for other keys.
    static std::optional<std::string> Find(const std::string& key, PlayerStore& players);

    static std::string HallOfFame(int server, PlayerStore& players);
};

}  // namespace talvenor::backend
