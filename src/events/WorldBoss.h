#pragma once

#include <cstdint>
#include <memory>

#include "engine/describe/Enum.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// For what a player did, or for what all of a server did together. Requests carry the name.
ENUM(RewardType, int, Individual, Server)

/// A row of the world boss's leaderboard.
struct EventWorldBossPlayerInfo {
    Text playfabId, displayName;
    int level = 0, avatar = 0, powerRating = 0, itemGot = 0, frame = 0;
    int64_t timeUpdate = 0;
};

struct WorldBossLeaderBoard {
    int totalItemAllServer = 0;
    Map<int, std::shared_ptr<EventWorldBossPlayerInfo>> wbLeaderboard = kEmpty;  // by rank, from 1
};

}  // namespace talvenor
