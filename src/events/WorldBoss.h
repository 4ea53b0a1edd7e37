#pragma once

#include <cstdint>
#include <memory>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// For what a player did, or for what all of a server did together. Requests carry the name.
ENUM(RewardType, int, Individual, Server)

/// The player's part in the world boss event.
struct EventWorldBoss {
    bool isActive = false;
    int limitChallange = 0, limitRefresh = 0;  // left today
    int totalEventItem = 0;
    DateTime timeReset;
    List<int> lstIndividualReward = kEmpty, lstServerReward = kEmpty;  // claimed rows of the reward tables
    int totalServerItem = 0;                                           // of all players together
};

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
