#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleResult.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct CustomItemReward;
struct GiftPack;
struct PFBattleLogInfo;

COMMANDS(TrailAscension, TRAIL_ASCENSION_START_BATTLE = 2000, TRAIL_ASCENSION_COMPLETED_BATTLE,
         TRAIL_ASCENSION_CLAIM_REWARD_FLOOR, TRAIL_ASCENSION_CLAIM_REWARD_ULTI, TRAIL_ASCENSION_SELECT_ITEM,
         TRAIL_ASCENSION_SEND_HELP)

constexpr bool IsTrailFloor(int floor) { return floor >= 1 && floor <= 20; }

struct TrailAscensionStartBattleRequest
    : Request<NetAPICommand::TRAIL_ASCENSION_START_BATTLE, struct TrailAscensionStartBattleResponse> {
    int floor = 0;
    bool isHelp = false;  // fought for another player

    bool IsValid() const { return IsTrailFloor(floor); }
};
struct TrailAscensionStartBattleResponse : Response<TrailAscensionStartBattleRequest> {};

struct TrailAscensionCompletedBattleRequest
    : Request<NetAPICommand::TRAIL_ASCENSION_COMPLETED_BATTLE, struct TrailAscensionCompletedBattleResponse> {
    BattleResult result{};
    int floor = 0;
    List<int> completedQuest;
    std::shared_ptr<PFBattleLogInfo> logInfo;
    Text playerBeHelp;  // empty: the player's own battle

    bool IsValid() const { return IsTrailFloor(floor); }
};
struct TrailAscensionCompletedBattleResponse : Response<TrailAscensionCompletedBattleRequest> {
    Map<int, List<int>> listQuestCompleted;  // by floor
    bool isRefund = false;
};

struct TrailAscensionClaimFloorRewardRequest : Request<NetAPICommand::TRAIL_ASCENSION_CLAIM_REWARD_FLOOR,
                                                       struct TrailAscensionClaimFloorRewardResponse> {
    int floor = 0;
    int typeReward = 0;  // an AscensionReward::typeReward

    bool IsValid() const { return IsTrailFloor(floor); }
};
struct TrailAscensionClaimFloorRewardResponse : Response<TrailAscensionClaimFloorRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct TrailAscensionClaimUltiRewardRequest : Request<NetAPICommand::TRAIL_ASCENSION_CLAIM_REWARD_ULTI,
                                                      struct TrailAscensionClaimUltiRewardResponse> {};
struct TrailAscensionClaimUltiRewardResponse : Response<TrailAscensionClaimUltiRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
    List<int> listUltiRewardsClaimed;
};

struct TrailAscensionUpdateItemRewardRequest
    : Request<NetAPICommand::TRAIL_ASCENSION_SELECT_ITEM, struct TrailAscensionUpdateItemRewardResponse> {
    Map<int, std::shared_ptr<CustomItemReward>> choiceItems;  // by ultimate reward

    bool IsValid() const { return !choiceItems.empty(); }
};
struct TrailAscensionUpdateItemRewardResponse : Response<TrailAscensionUpdateItemRewardRequest> {};

struct TrailAscensionSendHelpRequest
    : Request<NetAPICommand::TRAIL_ASCENSION_SEND_HELP, struct TrailAscensionSendHelpResponse> {
    int floor = 0;

    bool IsValid() const { return IsTrailFloor(floor); }
};
struct TrailAscensionSendHelpResponse : Response<TrailAscensionSendHelpRequest> {};

}  // namespace talvenor
