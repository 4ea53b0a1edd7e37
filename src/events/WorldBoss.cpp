#include "events/WorldBoss.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(EventWorldBoss, Member<&EventWorldBoss::isActive>(), Member<&EventWorldBoss::limitChallange>(),
         Member<&EventWorldBoss::limitRefresh>(), Member<&EventWorldBoss::totalEventItem>(),
         Member<&EventWorldBoss::timeReset>(), Member<&EventWorldBoss::lstIndividualReward>(),
         Member<&EventWorldBoss::lstServerReward>(), Member<&EventWorldBoss::totalServerItem>());
DESCRIBE(EventWorldBossPlayerInfo, Member<&EventWorldBossPlayerInfo::playfabId>(0),
         Member<&EventWorldBossPlayerInfo::displayName>(1), Member<&EventWorldBossPlayerInfo::level>(2),
         Member<&EventWorldBossPlayerInfo::avatar>(3), Member<&EventWorldBossPlayerInfo::powerRating>(4),
         Member<&EventWorldBossPlayerInfo::itemGot>(5), Member<&EventWorldBossPlayerInfo::frame>(6),
         Member<&EventWorldBossPlayerInfo::timeUpdate>(7));
DESCRIBE(WorldBossLeaderBoard, Member<&WorldBossLeaderBoard::totalItemAllServer>(0),
         Member<&WorldBossLeaderBoard::wbLeaderboard>(1));

}  // namespace talvenor
