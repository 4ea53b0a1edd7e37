#include "model/social/FriendExplore.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "foundation/UtcTime.h"

namespace talvenor {

DESCRIBE(FriendExploreQuest,
         Member<&Self::questId>(0),
         Member<&Self::rarity>(1),
         Member<&Self::expiredAt>(2),
         Member<&Self::claimAt>(3),
         Member<&Self::dispatched>(4),
         Member<&Self::friendsDispatched>(5),
         Member<&Self::isClaimedReward>(6));
DESCRIBE(BossChallenge,
         Member<&Self::playerId>(0),
         Member<&Self::expiredAt>(1),
         Member<&Self::isChallenged>(2),
         Member<&Self::bossId>(3));
DESCRIBE(FriendExplore,
         MEMBERS(refreshAt, friendExploreQuest, dailyChallengeChances, maxChallengeChances, bossChallengeInfo,
                 isNewBossApproach));

bool FriendExploreQuest::IsBack() const { return IsOut() && claimAt <= UtcTime::Now(); }

bool FriendExplore::IsOut(const Text& friendId) const {
    return std::ranges::any_of(friendExploreQuest, [&](const auto& quest) {
        return quest && quest->IsOut() && quest->friendsDispatched.Contains(friendId);
    });
}

}  // namespace talvenor
