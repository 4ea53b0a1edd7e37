#include "events/WorldBoss.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(EventWorldBoss, Member<&EventWorldBoss::isActive>(), Member<&EventWorldBoss::limitChallange>(),
         Member<&EventWorldBoss::limitRefresh>(), Member<&EventWorldBoss::totalEventItem>(),
         Member<&EventWorldBoss::timeReset>(), Member<&EventWorldBoss::lstIndividualReward>(),
         Member<&EventWorldBoss::lstServerReward>(), Member<&EventWorldBoss::totalServerItem>());
DESCRIBE(EventWorldBossPlayerInfo,
         Member<&Self::playfabId>(0),
         Member<&Self::displayName>(1),
         Member<&Self::level>(2),
         Member<&Self::avatar>(3),
         Member<&Self::powerRating>(4),
         Member<&Self::itemGot>(5),
         Member<&Self::frame>(6),
         Member<&Self::timeUpdate>(7));
DESCRIBE(WorldBossLeaderBoard, Member<&Self::totalItemAllServer>(0), Member<&Self::wbLeaderboard>(1));

}  // namespace talvenor
