#pragma once

#include <string>

namespace talvenor::backend {

class PlayerStore;

/// What the account service publishes about the servers' players, as clients read it.
struct PublishedBoards {
    static std::string HallOfFame(int server, PlayerStore& players);
};

}  // namespace talvenor::backend
