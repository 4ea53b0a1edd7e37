#pragma once

#include <functional>
#include <string>

#include "data/PFDataManager.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor {

/// Pages of the account service's leaderboards, with the public data of the players on them.
struct PlayerBoards {
    using Page = PFDataManager::PlayerBoard;
    /// Called with null after an error.
    using Done = std::function<void(const Page&)>;
    static constexpr int kRows = 50;

    static void Around(const std::string& playerId, const std::string& statistic, Done done);
    static void From(int position, const std::string& statistic, Done done);
};

}  // namespace talvenor
