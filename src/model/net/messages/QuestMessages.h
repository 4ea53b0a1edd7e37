/*
 * Declares the messages for claiming quest rewards, opening quest chests, and dispatching,
 * collecting and refreshing bounties. Quest requests find their target by line name plus a number
 * and check both in IsValid. Bounty requests use a quest id and type along with flags, and their
 * responses can list several quests for one request.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct BountyQuest;
struct GiftPack;

// Two runs: QUEST_OPEN_CHESS is 601, and the bounty codes go from 650 to 652.
COMMANDS(Quest, QUEST_CLAIM_REWARD = 600, QUEST_OPEN_CHESS, BOUNTY_DISPATCH = 650, BOUNTY_COLLECT,
         BOUNTY_REFRESH)

struct QuestClaimRewardRequest : Request<NetAPICommand::QUEST_CLAIM_REWARD, struct QuestClaimRewardResponse> {
    Text lineName;
    int questId = 0;

    // Quest ids count from 1, so a line name with the default questId 0 fails.
    bool IsValid() const { return !lineName.empty() && questId > 0; }
};
struct QuestClaimRewardResponse : Response<QuestClaimRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct QuestOpenChestRequest : Request<NetAPICommand::QUEST_OPEN_CHESS, struct QuestOpenChestResponse> {
    Text lineName;
    int chestIndex = 0;

    // Chests count from 0, unlike quest ids, so the default index is a real chest and only a
    // negative one fails.
    bool IsValid() const { return !lineName.empty() && chestIndex >= 0; }
};
struct QuestOpenChestResponse : Response<QuestOpenChestRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct BountyDispatchRequest : Request<NetAPICommand::BOUNTY_DISPATCH, struct BountyDispatchResponse> {
    bool dispatchAll = false, autoFill = false;
    int questId = 0;
    int questType = 0;  // 0: normal, 1: elite
    List<int> heroesDispatch;
};
struct BountyDispatchResponse : Response<BountyDispatchRequest> {
    // A list, since one dispatch can cover more than one quest.
    List<std::shared_ptr<BountyQuest>> questsDispatched;
};

struct BountyCollectRequest : Request<NetAPICommand::BOUNTY_COLLECT, struct BountyCollectResponse> {
    bool collectAll = false;
    int questId = 0;
    int questType = 0;  // 0: normal, 1: elite
};
struct BountyCollectResponse : Response<BountyCollectRequest> {
    std::shared_ptr<GiftPack> giftPack;
    List<int> questIdDone;
    // An int and not a flag, so it has to be read as a number.
    int bountyLevelChanged = 0;
};

struct BountyRefreshRequest : Request<NetAPICommand::BOUNTY_REFRESH, struct BountyRefreshResponse> {};
struct BountyRefreshResponse : Response<BountyRefreshRequest> {
    List<std::shared_ptr<BountyQuest>> quests;
};

}  // namespace talvenor
