#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"
#include "model/pvp/HallOfFameRewardType.h"

namespace talvenor {

struct CacheLeaderboardEntry;
struct GiftPack;
struct PFBattleLogInfo;

COMMANDS(Leaderboard, HALL_OF_FAME_REWARD = 250, GET_LEADERBOARD_CACHE = 270, GET_GRAND_TOURNAMENT_CACHE,
         GET_TRAIL_ASCENSION_LOG_CACHE, UPDATE_HALL_OF_FAME_TOP_1 = 10000)

struct HallOfFameRewardRequest
    : Request<NetAPICommand::HALL_OF_FAME_REWARD, struct HallOfFameRewardResponse> {
    HallOfFameRewardType rewardType{};
    int claimIndex = 0;
};
struct HallOfFameRewardResponse : Response<HallOfFameRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct GetLeaderboardCacheRequest
    : Request<NetAPICommand::GET_LEADERBOARD_CACHE, struct GetLeaderboardCacheResponse> {
    int cacheDataType = 0;  // a CacheDataType
    bool top1 = false;      // only the first row of each
};
struct GetLeaderboardCacheResponse : Response<GetLeaderboardCacheRequest> {
    Map<Text, List<std::shared_ptr<CacheLeaderboardEntry>>> data;  // by name of the statistic
};

struct GetGrandTournamentCacheRequest
    : Request<NetAPICommand::GET_GRAND_TOURNAMENT_CACHE, struct GetGrandTournamentCacheResponse> {
    enum { ALL, INFO, TOP_PLAYER };

    int cacheType = 0;
};
struct GetGrandTournamentCacheResponse : Response<GetGrandTournamentCacheRequest> {
    Map<int, Text> listData;  // INFO and TOP_PLAYER as JSON
};

struct GetTrailAscensionLogCacheRequest
    : Request<NetAPICommand::GET_TRAIL_ASCENSION_LOG_CACHE, struct GetTrailAscensionLogCacheResponse> {
    int floor = 0;
};
struct GetTrailAscensionLogCacheResponse : Response<GetTrailAscensionLogCacheRequest> {
    List<std::shared_ptr<PFBattleLogInfo>> battleLogs;
};

}  // namespace talvenor
