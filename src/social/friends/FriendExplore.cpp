#include "social/friends/FriendExplore.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(FriendExploreQuest, Member<&FriendExploreQuest::questId>(0), Member<&FriendExploreQuest::rarity>(1),
         Member<&FriendExploreQuest::expiredAt>(2), Member<&FriendExploreQuest::claimAt>(3),
         Member<&FriendExploreQuest::dispatched>(4), Member<&FriendExploreQuest::friendsDispatched>(5),
         Member<&FriendExploreQuest::isClaimedReward>(6));
DESCRIBE(BossChallenge, Member<&BossChallenge::playerId>(0), Member<&BossChallenge::expiredAt>(1),
         Member<&BossChallenge::isChallenged>(2), Member<&BossChallenge::bossId>(3));
DESCRIBE(FriendExplore, Member<&FriendExplore::refreshAt>(), Member<&FriendExplore::friendExploreQuest>(),
         Member<&FriendExplore::dailyChallengeChances>(), Member<&FriendExplore::maxChallengeChances>(),
         Member<&FriendExplore::bossChallengeInfo>(), Member<&FriendExplore::isNewBossApproach>());

}  // namespace talvenor
