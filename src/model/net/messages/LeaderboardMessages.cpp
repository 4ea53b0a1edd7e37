#include "model/net/messages/LeaderboardMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/PFBattleLogInfo.h"
#include "model/items/GiftPack.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor {

DESCRIBE(HallOfFameRewardRequest, Member<&Self::rewardType>(0), Member<&Self::claimIndex>(1));
DESCRIBE(HallOfFameRewardResponse, Member<&Self::giftPack>(0));
DESCRIBE(GetLeaderboardCacheRequest, Member<&Self::cacheDataType>(0), Member<&Self::top1>(1));
DESCRIBE(GetLeaderboardCacheResponse, Member<&Self::data>(0));
DESCRIBE(GetGrandTournamentCacheRequest, Member<&Self::cacheType>(0));
DESCRIBE(GetGrandTournamentCacheResponse, Member<&Self::listData>(0));
DESCRIBE(GetTrailAscensionLogCacheRequest, Member<&Self::floor>(0));
DESCRIBE(GetTrailAscensionLogCacheResponse, Member<&Self::battleLogs>(0));

}  // namespace talvenor
