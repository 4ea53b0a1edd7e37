/*
 * Describes the members of the messages for several events, among them item exchange, key
 * collecting, lost sigil and fortune wheel. Each entry pairs the members of one message with
 * numbers from 0 up, and messages that carry nothing have an empty entry. The numbers start again
 * for each message, so the same member can have different ones. Headers of model types that the
 * message header only forward declares are included here.
 */
#include "model/net/messages/EventMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/data/SyncPlayerDataReceipt.h"
#include "model/items/GiftPack.h"
#include "model/modes/MatrixMode.h"
#include "model/pvp/Leaderboards.h"

namespace talvenor {

DESCRIBE(SeeEventMessage, Member<&Self::type>(0));
DESCRIBE(EventExchangeItemRequest,
         Member<&Self::eventType>(0),
         Member<&Self::confId>(1),
         Member<&Self::quantity>(2));
DESCRIBE(EventExchangeItemResponse, Member<&Self::giftPack>(0));
DESCRIBE(EventCollectKeyRequest,
         Member<&Self::eventType>(0),
         Member<&Self::act>(1),
         Member<&Self::brickIndex>(2),
         Member<&Self::itemDesireSelected>(3),
         Member<&Self::useDefault>(4));
// rewardId and giftPack are separate members, so a reader has to take both; listRewardsAutoSearch
// is a map and comes last.
DESCRIBE(EventCollectKeyResponse,
         Member<&Self::rewardId>(0),
         Member<&Self::giftPack>(1),
         Member<&Self::listRewardsAutoSearch>(2));
DESCRIBE(EventCollectLostTreasureRequest, Member<&Self::idx>(0), Member<&Self::typeReward>(1));
DESCRIBE(EventCollectLostTreasureResponse, Member<&Self::giftPack>(0));
DESCRIBE(EventCollectorClaimChestRequest, Member<&Self::eventType>(0), Member<&Self::confId>(1));
DESCRIBE(EventCollectorClaimChestResponse, Member<&Self::giftPack>(0));
DESCRIBE(EventCollectorGetFriendProgressRequest, Member<&Self::eventType>(0));
DESCRIBE(EventCollectorGetFriendProgressResponse, Member<&Self::Receipts>(0));
DESCRIBE(LostSigilBeginRequest);
DESCRIBE(LostSigilBeginResponse, Member<&Self::opponentTeam>(0));
DESCRIBE(LostSigilCompletedRequest, Member<&Self::result>(0));
DESCRIBE(LostSigilCompletedResponse, Member<&Self::giftPack>(0));
DESCRIBE(LostSigilRefreshOpponentRequest);
DESCRIBE(LostSigilRefreshOpponentResponse);
// opponentTeam is number 1 here, after the profile, but number 0 in LostSigilBeginResponse. Don't
// copy numbers from one message to another.
DESCRIBE(LostSigilUpdateOpponentFormationRequest,
         Member<&Self::opponentProfile>(0),
         Member<&Self::opponentTeam>(1));
DESCRIBE(LostSigilUpdateOpponentFormationResponse);
DESCRIBE(ClaimRiseOfEmpireRewardRequest, Member<&Self::rewardIndex>(0));
DESCRIBE(ClaimRiseOfEmpireRewardResponse, Member<&Self::rewards>(0));
DESCRIBE(MarkAsSeenROERequest);
DESCRIBE(MarkAsSeenROEResponse);
DESCRIBE(MarkAsBoughtMonthlyOfferPackRequest);
DESCRIBE(MarkAsBoughtMonthlyOfferPackResponse);
DESCRIBE(MarkAsSeenRecommendRequest);
DESCRIBE(MarkAsSeenRecommendResponse);
// The members are spelled differently from those of MarkAsSeenFortuneWheelRequest, although both
// requests hold two flags. The names here have to match the struct letter for letter.
DESCRIBE(LunarEventMarkAsSeenDailyRequest, Member<&Self::SeenDaily>(0), Member<&Self::SeendBossDaily>(1));
DESCRIBE(LunarEventMarkAsSeenDailyResponse);
DESCRIBE(ClaimFortuneWheelChestRequest, Member<&Self::chestId>(0));
DESCRIBE(ClaimFortuneWheelChestResponse);
DESCRIBE(ClaimFortuneWheelRewardRequest, Member<&Self::numSpin>(0));
DESCRIBE(ClaimFortuneWheelRewardResponse, Member<&Self::listItemIdxReceived>(0), Member<&Self::giftPack>(1));
DESCRIBE(MarkAsSeenFortuneWheelRequest, Member<&Self::seenDaily>(0), Member<&Self::seenBossDaily>(1));
DESCRIBE(MarkAsSeenFortuneWheelResponse);
DESCRIBE(ClaimFortuneWheelRewardAdsRequest, Member<&Self::gameMode>(0), Member<&Self::matrixClaimData>(1));
// Has the same members and numbers as ClaimFortuneWheelRewardResponse, but it's a type of its own
// because a response is tied to a single request.
DESCRIBE(ClaimFortuneWheelRewardAdsResponse,
         Member<&Self::listItemIdxReceived>(0),
         Member<&Self::giftPack>(1));

}  // namespace talvenor
