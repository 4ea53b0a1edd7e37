#include "model/social/FriendExplore.h"

#include "engine/describe/Describe.h"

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

}  // namespace talvenor
