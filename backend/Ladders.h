#pragma once

#include <string_view>
#include <vector>

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

/// Each game server has ladders of its own.
struct Ladders {
    /// Those of a server by one of their statistics, the highest first.
    static std::vector<StoredPlayer*> Of(std::string_view statistic, int server, PlayerStore& players);
};

}  // namespace talvenor::backend
