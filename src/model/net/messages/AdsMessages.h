/*
 * Defines the requests and answers with which a player collects rewards for ads. Each request
 * names its command and its answer type as template arguments, and the answer names the request in
 * turn, so the two find each other at compile time. Naming the answer there also declares it,
 * which is why it can be defined below its request. Only the summon and free-pack requests carry a
 * choice; the others are told apart by their command.
 */
#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "model/heroes/SummonTypes.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// A declaration is enough here, because the answers hold gift packs through std::shared_ptr. Code
// that looks inside one must include its full type.
struct GiftPack;

// The numbers count on from 100000, so ADS_SUMMON_HERO is 100004 and ADS_FORTUNE_SPIN is 100007. A
// name put in between would shift all that follow it.
COMMANDS(Ads, ADS_COLLECT_IDLE_REWARD = 100000, ADS_FAST_REWARD, ADS_CAMPAIGN_REWARD, ADS_TOWER_REWARD,
         ADS_SUMMON_HERO, ADS_DAILY_LOGIN, ADS_FREE_PACK, ADS_FORTUNE_SPIN)

struct AdsCollectIdleRewardRequest
    : Request<NetAPICommand::ADS_COLLECT_IDLE_REWARD, struct AdsCollectIdleRewardResponse> {};
struct AdsCollectIdleRewardResponse : Response<AdsCollectIdleRewardRequest> {
    // Null until it is filled in, like the other gift pack pointers in these answers.
    std::shared_ptr<GiftPack> reward;
    int64_t elapseSeconds = 0;
    bool canAccumulate = false;
};

struct AdsFastRewardRequest : Request<NetAPICommand::ADS_FAST_REWARD, struct AdsFastRewardResponse> {};
struct AdsFastRewardResponse : Response<AdsFastRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct AdsCampaignRewardRequest
    : Request<NetAPICommand::ADS_CAMPAIGN_REWARD, struct AdsCampaignRewardResponse> {};
struct AdsCampaignRewardResponse : Response<AdsCampaignRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct AdsTowerRewardRequest : Request<NetAPICommand::ADS_TOWER_REWARD, struct AdsTowerRewardResponse> {};
struct AdsTowerRewardResponse : Response<AdsTowerRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct AdsSummonHeroRequest : Request<NetAPICommand::ADS_SUMMON_HERO, struct AdsSummonHeroResponse> {
    // The braces give it a defined value even if the sender sets none.
    SummonHeroType summonType{};
};
struct AdsSummonHeroResponse : Response<AdsSummonHeroRequest> {
    // Ids only, so the heroes' data must come from elsewhere.
    List<int> listHeroId;
    std::shared_ptr<GiftPack> giftPackBonus;
    int numOfSummon = 0, incrHeroCoin = 0, incrHeroEssence = 0;
};

struct AdsDailyLoginRequest : Request<NetAPICommand::ADS_DAILY_LOGIN, struct AdsDailyLoginResponse> {};
struct AdsDailyLoginResponse : Response<AdsDailyLoginRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct AdsFreePackRequest : Request<NetAPICommand::ADS_FREE_PACK, struct AdsFreePackResponse> {
    // Goes with the request because both kinds of pack share one command and one answer type.
    bool isAdsPack = false;
};
struct AdsFreePackResponse : Response<AdsFreePackRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct AdsFortuneSpinRequest : Request<NetAPICommand::ADS_FORTUNE_SPIN, struct AdsFortuneSpinResponse> {};
struct AdsFortuneSpinResponse : Response<AdsFortuneSpinRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

}  // namespace talvenor
