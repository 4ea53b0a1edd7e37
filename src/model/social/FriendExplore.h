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
    int dispatched = 0;  // 1: friends were sent
    List<Text> friendsDispatched;
    bool isClaimedReward = false;

    /// Returns true from the moment when friends are sent until their reward is claimed.
    bool IsOut() const { return dispatched == 1 && !isClaimedReward; }
    /// Returns whether the reward can be claimed.
    bool IsBack() const;
};

/// A boss that the player or a friend has uncovered.
struct BossChallenge {
    Text playerId;  // who found it
    DateTime expiredAt;
    bool isChallenged = false;
    int bossId = 0;
};

/// The quests that the player may send friends on, and the bosses that he and his friends have uncovered.
struct FriendExplore {
    static constexpr int kMaxFriends = 3;  // on a quest

    DateTime refreshAt;
    List<std::shared_ptr<FriendExploreQuest>> friendExploreQuest;
    int dailyChallengeChances = 0;  // fights against bosses left today
    int maxChallengeChances = 3;
    List<std::shared_ptr<BossChallenge>> bossChallengeInfo = kEmpty;
    bool isNewBossApproach = false;  // the player hasn't seen the last boss that he found

    /// Returns whether a friend is out on any quest.
    bool IsOut(const Text& friendId) const;
};

}  // namespace talvenor
