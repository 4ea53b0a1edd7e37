#include "net/messages/LeaderboardMessages.h"

#include "battle/PFBattleLogInfo.h"
#include "engine/describe/Describe.h"
#include "pvp/Leaderboards.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(HallOfFameRewardRequest, Member<&HallOfFameRewardRequest::rewardType>(0),
         Member<&HallOfFameRewardRequest::claimIndex>(1));
DESCRIBE(HallOfFameRewardResponse, Member<&HallOfFameRewardResponse::giftPack>(0));
DESCRIBE(GetLeaderboardCacheRequest, Member<&GetLeaderboardCacheRequest::cacheDataType>(0),
         Member<&GetLeaderboardCacheRequest::top1>(1));
DESCRIBE(GetLeaderboardCacheResponse, Member<&GetLeaderboardCacheResponse::data>(0));
DESCRIBE(GetGrandTournamentCacheRequest, Member<&GetGrandTournamentCacheRequest::cacheType>(0));
DESCRIBE(GetGrandTournamentCacheResponse, Member<&GetGrandTournamentCacheResponse::listData>(0));
DESCRIBE(GetTrailAscensionLogCacheRequest, Member<&GetTrailAscensionLogCacheRequest::floor>(0));
DESCRIBE(GetTrailAscensionLogCacheResponse, Member<&GetTrailAscensionLogCacheResponse::battleLogs>(0));

}  // namespace talvenor
