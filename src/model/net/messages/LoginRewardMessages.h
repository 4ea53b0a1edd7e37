/*
 * Declares the request and response pairs for claiming login, fast, VIP and free gem rewards. A
 * request names its command and its response type in its base, and the response names the request
 * in turn, so either type leads to the other at compile time. The claims bring back a shared
 * GiftPack, while UpdateAdsFastRewardStatsResponse has no fields of its own. Some requests add an
 * IsValid that tests their own fields.
 */
#pragma once

#include <memory>

#include "engine/values/DateTime.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// A forward declaration is enough for the shared_ptr members below; code that reads a reward needs
// the full GiftPack.
struct GiftPack;

// A name without a number follows on from the one before it, so CLAIM_COMEBACK_LOGIN is 751 and
// CLAIM_ADS_FAST_REWARD is 759. A name inserted in the middle would shift the codes after it.
COMMANDS(LoginReward, CLAIM_NEWCOMER_LOGIN = 750, CLAIM_COMEBACK_LOGIN, CLAIM_EVENT_LOGIN, CLAIM_DAILY_LOGIN,
         CLAIM_FAST_REWARD, CLAIM_VIP_REWARD_REWARD, CLAIM_FREE_GEM, CLAIM_ANNIVERSARY_LOGIN,
         UPDATE_ADS_FAST_REWARD_STATS, CLAIM_ADS_FAST_REWARD)

struct ClaimNewComerLoginRequest
    : Request<NetAPICommand::CLAIM_NEWCOMER_LOGIN, struct ClaimNewComerLoginResponse> {
    int day = 0;

    bool IsValid() const;
};
// The request's base clause has already declared this type, which lets the request be defined
// first.
struct ClaimNewComerLoginResponse : Response<ClaimNewComerLoginRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimComebackLoginRequest
    : Request<NetAPICommand::CLAIM_COMEBACK_LOGIN, struct ClaimComebackLoginResponse> {
    int day = 0;
};
struct ClaimComebackLoginResponse : Response<ClaimComebackLoginRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimDailyLoginRequest
    : Request<NetAPICommand::CLAIM_DAILY_LOGIN, struct ClaimDailyLoginLoginResponse> {
    int day = 0;

    bool IsValid() const;
};
struct ClaimDailyLoginLoginResponse : Response<ClaimDailyLoginRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimFastRewardRequest : Request<NetAPICommand::CLAIM_FAST_REWARD, struct ClaimFastRewardResponse> {
    int DailyIndex = 0;  // FastReward::CurrentIndex
    int SpendGem = 0;

    // Zero passes for both fields, so a request left at its defaults is valid, while a DailyIndex
    // of -1 is not.
    bool IsValid() const { return DailyIndex >= 0 && SpendGem >= 0; }
};
struct ClaimFastRewardResponse : Response<ClaimFastRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimVipRewardRequest
    : Request<NetAPICommand::CLAIM_VIP_REWARD_REWARD, struct ClaimVipRewardResponse> {
    int level = 0;

    // Level 0 is the default and fails, so the sender has to set a level.
    bool IsValid() const { return level > 0; }
};
struct ClaimVipRewardResponse : Response<ClaimVipRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimFreeGemRequest : Request<NetAPICommand::CLAIM_FREE_GEM, struct ClaimFreeGemResponse> {
    DateTime nextClaimAt;
    bool flagReset = false;  // claims are counted anew from nextClaimAt on
    int gemRequest = 0;
};
struct ClaimFreeGemResponse : Response<ClaimFreeGemRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimEventLoginRequest
    : Request<NetAPICommand::CLAIM_ANNIVERSARY_LOGIN, struct ClaimEventLoginReponse> {
    int type = 0;  // an EventLoginType
    int day = 0;
};
struct ClaimEventLoginReponse : Response<ClaimEventLoginRequest> {
    std::shared_ptr<GiftPack> reward;
};

/// Tells the server how many minutes of idle rewards an advertisement brings, and how many advertisements a
/// player can watch each day.
struct UpdateAdsFastRewardStatsRequest
    : Request<NetAPICommand::UPDATE_ADS_FAST_REWARD_STATS, struct UpdateAdsFastRewardStatsResponse> {
    int forwardMinutes = 0, maxDaily = 0;

    // Both limits start at 1: 60 minutes with a maxDaily of 0 is refused.
    bool IsValid() const { return forwardMinutes >= 1 && maxDaily > 0; }
};
struct UpdateAdsFastRewardStatsResponse : Response<UpdateAdsFastRewardStatsRequest> {};

struct ClaimAdsFastRewardRequest
    : Request<NetAPICommand::CLAIM_ADS_FAST_REWARD, struct ClaimAdsFastRewardResponse> {};
struct ClaimAdsFastRewardResponse : Response<ClaimAdsFastRewardRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

}  // namespace talvenor
