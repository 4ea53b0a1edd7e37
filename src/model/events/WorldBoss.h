#pragma once

#include <cstdint>
#include <memory>
#include <string_view>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

/// Rewards for the player's own points, or for those of the whole server. Requests contain the name of the
/// member.
ENUM(RewardType, int, Individual, Server)

/// The player's part in the world boss event.
struct EventWorldBoss {
    bool isActive = false;
    int limitChallange = 0, limitRefresh = 0;  // left today
    int totalEventItem = 0;
    DateTime timeReset;
    List<int> lstIndividualReward = kEmpty, lstServerReward = kEmpty;  // claimed rows of the reward tables
    int totalServerItem = 0;                                           // of all players on the server

    static constexpr int kChances = 3;
    /// Returns the gems that a place on the server's leaderboard earns at the end of the event. The first
    /// place is 1, and 0 means no place.
    static int GemsOfPlace(int place);
    void SetActiveEvent() { isActive = true; }
    /// Clears the player's points, and gives back all fights. The event is inactive until SetActiveEvent.
    void Reset();
    void UpdateCountChallange() { limitChallange = limitChallange < 1 ? 0 : limitChallange - 1; }
    void RefreshChallange();
    void UpdateTotalEventItem(int value) { totalEventItem += value; }
    // `type` is the name of a RewardType. With any other name nothing is added, and everything counts as
    // claimed.
    void AddClaimedRewardId(std::string_view type, int id);
    bool HasClaimedReward(std::string_view type, int id) const;
};

/// A row of the world boss's leaderboard.
struct EventWorldBossPlayerInfo {
    Text playfabId, displayName;
    int level = 0, avatar = 0, powerRating = 0, itemGot = 0, frame = 0;
    int64_t timeUpdate = 0;
};

struct WorldBossLeaderBoard {
    int totalItemAllServer = 0;
    Map<int, std::shared_ptr<EventWorldBossPlayerInfo>> wbLeaderboard = kEmpty;
};

}  // namespace talvenor
