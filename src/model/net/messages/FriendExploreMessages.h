/*
 * Declares the messages for quests on which friends are sent out and for the bosses found there.
 * Friends are dispatched, the reward is claimed, and the claim can uncover a boss, whose fight is
 * then started and completed by bossId. Two requests check their ids with IsValid.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;
struct SyncPlayerDataReceipt;

// The numbers count up from 815, so FRIEND_EXPLORE_UPDATE_BOSS is 820.
COMMANDS(FriendExplore, FRIEND_EXPLORE_DISPATCH = 815, FRIEND_EXPLORE_CLAIM_REWARD, FRIEND_EXPLORE_OPEN_BOSS,
         FRIEND_EXPLORE_START_BOSS, FRIEND_EXPLORE_COMPLETE_BOSS, FRIEND_EXPLORE_UPDATE_BOSS)

struct FriendExploreDispatchRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_DISPATCH, struct FriendExploreDispatchResponse> {
    List<int> questId;
    // The keys are quest ids from questId: for quests 3 and 7, the friends of quest 7 are under
    // key 7.
    Map<int, List<Text>> friendId;  // by quest
};
struct FriendExploreDispatchResponse : Response<FriendExploreDispatchRequest> {};

struct FriendExploreClaimRewardRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_CLAIM_REWARD, struct FriendExploreClaimRewardResponse> {
    bool collectAll = false;
    int questId = 0;

    // With collectAll the questId is ignored, so 0 passes; without it, 0 is refused and 1 is the
    // lowest id accepted.
    bool IsValid() const { return collectAll || questId > 0; }
};
struct FriendExploreClaimRewardResponse : Response<FriendExploreClaimRewardRequest> {
    std::shared_ptr<GiftPack> reward;
    bool isActiveBoss = false;  // the claim uncovered a boss
};

struct FriendExploreOpenBossRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_OPEN_BOSS, struct FriendExploreOpenBossResponse> {
    int curCount = 0;  // bosses the client knows of
};
struct FriendExploreOpenBossResponse : Response<FriendExploreOpenBossRequest> {
    bool isChanged = false;
    // Null by default, so check isChanged before using it.
    std::shared_ptr<SyncPlayerDataReceipt> Receipt;  // only with isChanged
};

struct FriendExploreBossStartBattleRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_START_BOSS, struct FriendExploreBossStartBattleResponse> {
    int bossId = 0;

    bool IsValid() const { return bossId > 0; }
};
struct FriendExploreBossStartBattleResponse : Response<FriendExploreBossStartBattleRequest> {};

struct FriendExploreBossBattleCompleteRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_COMPLETE_BOSS, struct FriendExploreBossBattleCompleteResponse> {
    // Has 64 bits because an int of 32 bits ends at 2147483647.
    int64_t damage = 0;
    int bossId = 0;
    Text playerId;
};
struct FriendExploreBossBattleCompleteResponse : Response<FriendExploreBossBattleCompleteRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct FriendExploreUpdateBossRequest
    : Request<NetAPICommand::FRIEND_EXPLORE_UPDATE_BOSS, struct FriendExploreUpdateBossResponse> {};
struct FriendExploreUpdateBossResponse : Response<FriendExploreUpdateBossRequest> {};

}  // namespace talvenor
