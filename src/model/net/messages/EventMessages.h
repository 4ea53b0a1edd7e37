/*
 * Declares the messages of the game's events: one that goes one way and many pairs of request and
 * response. The events share no base beyond Request and Response, and the more general requests
 * say by eventType which event they mean. Rewards are mostly returned as a GiftPack, while the
 * requests that mark something as seen or bought get an empty answer. Two requests check their own
 * ranges with IsValid: the exchange of items and the lost treasure.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleResult.h"
#include "model/battle/GameMode.h"
#include "model/events/EvtCollectKeyRequestAction.h"
#include "model/events/GameEventType.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;
struct MatrixClaimedReward;
struct PlayerMatchmakeProfile;
struct SyncPlayerDataReceipt;

// Numbers go in blocks, and a name without one follows the name before it:
// EVENT_COLLECT_LOST_TREASURE is 1102, LOST_SIGIL_UPDATE_OPPONENT_FORMATION 1203 and
// FT_MARK_AS_SEEN 2502. The gaps between the blocks leave room to add a name at the end of a block
// without moving the next one.
COMMANDS(Event, SEE_EVENT = 16, EVENT_EXCHANGE_ITEM = 1100, EVENT_COLLECT_KEY, EVENT_COLLECT_LOST_TREASURE,
         EVENT_COLLECTOR_CLAIM_CHEST = 1110, EVENT_COLLECTOR_GET_FRIEND_PROGRESS, LOST_SIGIL_BEGIN = 1200,
         LOST_SIGIL_COMPLETED, LOST_SIGIL_REFRESH_OPPONENT, LOST_SIGIL_UPDATE_OPPONENT_FORMATION,
         RISE_OF_EMPIRE_CLAIM = 1300, RISE_OF_EMPIRE_SEEN, MARK_AS_BOUGHT_OFFER_PACK = 1905,
         MARK_AS_SEEN_RECOMMEND, LUNAR_EVENT_SEEN_DAILY = 2103, FT_CLAIM_CHEST = 2500, FT_CLAIM_REWARD,
         FT_MARK_AS_SEEN, FT_CLAIM_REWARD_ADS = 2520)

struct SeeEventMessage : OneWay<NetAPICommand::SEE_EVENT> {
    // Starts at 1, so the default type of 0 stands for none of the three and FORTUNE_GIFT is 3.
    enum { GIFT_OF_SAINT = 1, MIRACLE_GIFT, FORTUNE_GIFT };

    int type = 0;
};

struct EventExchangeItemRequest
    : Request<NetAPICommand::EVENT_EXCHANGE_ITEM, struct EventExchangeItemResponse> {
    GameEventType eventType{};
    int confId = 0, quantity = 0;

    // Refuses a quantity of zero or less. The default is 0, so the sender has to set it. Neither
    // eventType nor confId is looked at here.
    bool IsValid() const { return quantity > 0; }
};
struct EventExchangeItemResponse : Response<EventExchangeItemRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct EventCollectKeyRequest : Request<NetAPICommand::EVENT_COLLECT_KEY, struct EventCollectKeyResponse> {
    // eventType and act are value-initialised by the braces, so neither is left indeterminate in a
    // new request.
    GameEventType eventType{};
    EvtCollectKeyRequestAction act{};
    int brickIndex = 0;
    Text itemDesireSelected;
    bool useDefault = false;
};
struct EventCollectKeyResponse : Response<EventCollectKeyRequest> {
    int rewardId = 0;
    std::shared_ptr<GiftPack> giftPack;
    Map<int, int> listRewardsAutoSearch;
};

struct EventCollectLostTreasureRequest
    : Request<NetAPICommand::EVENT_COLLECT_LOST_TREASURE, struct EventCollectLostTreasureResponse> {
    // Counts from 0 to 3. IsValid uses the first and last names as its bounds, so a new kind has
    // to go between them, or the upper bound has to be moved along.
    enum { COLLECT_QUEST_SLOT, COLLECT_HORIZONTAL, COLLECT_VERTICAL, COLLECT_FINAL };

    int idx = 0, typeReward = 0;

    bool IsValid() const {
        // Both ends count: idx 1 and 15 pass, 0 and 16 don't. The range of idx is the same for all
        // four kinds of reward. typeReward is a plain int, so values such as 4 can be stored and
        // have to be refused here.
        return idx >= 1 && idx <= 15 && typeReward >= COLLECT_QUEST_SLOT && typeReward <= COLLECT_FINAL;
    }
};
struct EventCollectLostTreasureResponse : Response<EventCollectLostTreasureRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct EventCollectorClaimChestRequest
    : Request<NetAPICommand::EVENT_COLLECTOR_CLAIM_CHEST, struct EventCollectorClaimChestResponse> {
    GameEventType eventType{};
    int confId = 0;
};
struct EventCollectorClaimChestResponse : Response<EventCollectorClaimChestRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct EventCollectorGetFriendProgressRequest : Request<NetAPICommand::EVENT_COLLECTOR_GET_FRIEND_PROGRESS,
                                                        struct EventCollectorGetFriendProgressResponse> {
    GameEventType eventType{};
};
struct EventCollectorGetFriendProgressResponse : Response<EventCollectorGetFriendProgressRequest> {
    List<std::shared_ptr<SyncPlayerDataReceipt>> Receipts;  // one for each friend
};

struct LostSigilBeginRequest : Request<NetAPICommand::LOST_SIGIL_BEGIN, struct LostSigilBeginResponse> {};
struct LostSigilBeginResponse : Response<LostSigilBeginRequest> {
    // Held by value, unlike the model types behind pointers, so the full definition of HeroTeam is
    // needed here and a forward declaration wouldn't do.
    HeroTeam opponentTeam;
};

struct LostSigilCompletedRequest
    : Request<NetAPICommand::LOST_SIGIL_COMPLETED, struct LostSigilCompletedResponse> {
    BattleResult result{};
};
struct LostSigilCompletedResponse : Response<LostSigilCompletedRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct LostSigilRefreshOpponentRequest
    : Request<NetAPICommand::LOST_SIGIL_REFRESH_OPPONENT, struct LostSigilRefreshOpponentResponse> {};
// Brings no opponent back in its members; a team comes with LostSigilBeginResponse.
struct LostSigilRefreshOpponentResponse : Response<LostSigilRefreshOpponentRequest> {};

// Sends a profile and a team to the server, the reverse of LostSigilBeginResponse, where the team
// is in the answer. The profile may be null, as the pointer starts that way.
struct LostSigilUpdateOpponentFormationRequest : Request<NetAPICommand::LOST_SIGIL_UPDATE_OPPONENT_FORMATION,
                                                         struct LostSigilUpdateOpponentFormationResponse> {
    std::shared_ptr<PlayerMatchmakeProfile> opponentProfile;
    HeroTeam opponentTeam;
};
struct LostSigilUpdateOpponentFormationResponse : Response<LostSigilUpdateOpponentFormationRequest> {};

struct ClaimRiseOfEmpireRewardRequest
    : Request<NetAPICommand::RISE_OF_EMPIRE_CLAIM, struct ClaimRiseOfEmpireRewardResponse> {
    int rewardIndex = 0;
};
struct ClaimRiseOfEmpireRewardResponse : Response<ClaimRiseOfEmpireRewardRequest> {
    std::shared_ptr<GiftPack> rewards;
};

struct MarkAsSeenROERequest : Request<NetAPICommand::RISE_OF_EMPIRE_SEEN, struct MarkAsSeenROEResponse> {};
struct MarkAsSeenROEResponse : Response<MarkAsSeenROERequest> {};

struct MarkAsBoughtMonthlyOfferPackRequest
    : Request<NetAPICommand::MARK_AS_BOUGHT_OFFER_PACK, struct MarkAsBoughtMonthlyOfferPackResponse> {};
struct MarkAsBoughtMonthlyOfferPackResponse : Response<MarkAsBoughtMonthlyOfferPackRequest> {};

struct MarkAsSeenRecommendRequest
    : Request<NetAPICommand::MARK_AS_SEEN_RECOMMEND, struct MarkAsSeenRecommendResponse> {};
struct MarkAsSeenRecommendResponse : Response<MarkAsSeenRecommendRequest> {};

struct LunarEventMarkAsSeenDailyRequest
    : Request<NetAPICommand::LUNAR_EVENT_SEEN_DAILY, struct LunarEventMarkAsSeenDailyResponse> {
    // Two separate flags, so one request can report either or both. A request left at its defaults
    // reports neither.
    bool SeenDaily = false, SeendBossDaily = false;
};
struct LunarEventMarkAsSeenDailyResponse : Response<LunarEventMarkAsSeenDailyRequest> {};

struct ClaimFortuneWheelChestRequest
    : Request<NetAPICommand::FT_CLAIM_CHEST, struct ClaimFortuneWheelChestResponse> {
    int chestId = 0;
};
// Unlike the answers to the two wheel reward requests, this one has no GiftPack.
struct ClaimFortuneWheelChestResponse : Response<ClaimFortuneWheelChestRequest> {};

struct ClaimFortuneWheelRewardRequest
    : Request<NetAPICommand::FT_CLAIM_REWARD, struct ClaimFortuneWheelRewardResponse> {
    int numSpin = 0;
};
struct ClaimFortuneWheelRewardResponse : Response<ClaimFortuneWheelRewardRequest> {
    // One request can bring several items, which is why the indices come as a list beside the
    // single GiftPack.
    List<int> listItemIdxReceived;
    std::shared_ptr<GiftPack> giftPack;
};

struct MarkAsSeenFortuneWheelRequest
    : Request<NetAPICommand::FT_MARK_AS_SEEN, struct MarkAsSeenFortuneWheelResponse> {
    bool seenDaily = false, seenBossDaily = false;
};
struct MarkAsSeenFortuneWheelResponse : Response<MarkAsSeenFortuneWheelRequest> {};

// Sends no number of spins, unlike ClaimFortuneWheelRewardRequest, but a game mode and claim data
// that may be null.
struct ClaimFortuneWheelRewardAdsRequest
    : Request<NetAPICommand::FT_CLAIM_REWARD_ADS, struct ClaimFortuneWheelRewardAdsResponse> {
    GameMode gameMode{};
    std::shared_ptr<MatrixClaimedReward> matrixClaimData;
};
struct ClaimFortuneWheelRewardAdsResponse : Response<ClaimFortuneWheelRewardAdsRequest> {
    List<int> listItemIdxReceived;
    std::shared_ptr<GiftPack> giftPack;
};

}  // namespace talvenor
