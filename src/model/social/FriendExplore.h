#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Text.h"

namespace talvenor {

/// A quest that friends are sent on.
struct FriendExploreQuest {
    int questId = 0, rarity = 0;
    DateTime expiredAt, claimAt;
    int dispatched = 0;  // 1: friends are out on it
    List<Text> friendsDispatched;
    bool isClaimedReward = false;

    /// Until the player has taken what they bring.
    bool IsOut() const { return dispatched == 1 && !isClaimedReward; }
    /// It waits for him.
    bool IsBack() const;
};

/// A boss that such a quest uncovered.
struct BossChallenge {
    Text playerId;  // who found it
    DateTime expiredAt;
    bool isChallenged = false;
    int bossId = 0;
};

/// The quests that the player may send friends on, and the bosses these have uncovered.
struct FriendExplore {
    static constexpr int kMostFriends = 3;  // on a quest

    DateTime refreshAt;
    List<std::shared_ptr<FriendExploreQuest>> friendExploreQuest;
    int dailyChallengeChances = 0;  // fights against bosses left today
    int maxChallengeChances = 3;
    List<std::shared_ptr<BossChallenge>> bossChallengeInfo = kEmpty;
    bool isNewBossApproach = false;  // the player has not looked at it yet

    /// On any quest.
    bool IsOut(const Text& friendId) const;
};

}  // namespace talvenor
