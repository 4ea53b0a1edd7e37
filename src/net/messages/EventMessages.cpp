/*
 * Describes the message types of several events by tying their fields to numbers counted from 0 in
 * each type. The general exchange, key and collector requests put eventType at 0, so one message
 * type can serve more than one event, while the lost sigil, empire, lunar and fortune wheel
 * messages have types of their own. Many of the responses describe a giftPack, but its number
 * varies with what stands before it.
 */
#include "net/messages/EventMessages.h"

#include "data/SyncPlayerDataReceipt.h"
#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/matrix/MatrixMode.h"
#include "pvp/Leaderboards.h"
#include "shop/GiftPack.h"

namespace talvenor {

// Names its event through type rather than eventType, and has no response type in this list.
DESCRIBE(SeeEventMessage, Member<&SeeEventMessage::type>(0));
DESCRIBE(EventExchangeItemRequest, Member<&EventExchangeItemRequest::eventType>(0),
         Member<&EventExchangeItemRequest::confId>(1), Member<&EventExchangeItemRequest::quantity>(2));
DESCRIBE(EventExchangeItemResponse, Member<&EventExchangeItemResponse::giftPack>(0));
DESCRIBE(EventCollectKeyRequest, Member<&EventCollectKeyRequest::eventType>(0),
         Member<&EventCollectKeyRequest::act>(1), Member<&EventCollectKeyRequest::brickIndex>(2),
         Member<&EventCollectKeyRequest::itemDesireSelected>(3),
         Member<&EventCollectKeyRequest::useDefault>(4));
// The gift pack is at 1 here, behind rewardId, while the exchange response above has it at 0.
DESCRIBE(EventCollectKeyResponse, Member<&EventCollectKeyResponse::rewardId>(0),
         Member<&EventCollectKeyResponse::giftPack>(1),
         Member<&EventCollectKeyResponse::listRewardsAutoSearch>(2));
// Carries no eventType, unlike the requests around it, so 0 means idx here.
DESCRIBE(EventCollectLostTreasureRequest, Member<&EventCollectLostTreasureRequest::idx>(0),
         Member<&EventCollectLostTreasureRequest::typeReward>(1));
DESCRIBE(EventCollectLostTreasureResponse, Member<&EventCollectLostTreasureResponse::giftPack>(0));
DESCRIBE(EventCollectorClaimChestRequest, Member<&EventCollectorClaimChestRequest::eventType>(0),
         Member<&EventCollectorClaimChestRequest::confId>(1));
DESCRIBE(EventCollectorClaimChestResponse, Member<&EventCollectorClaimChestResponse::giftPack>(0));
DESCRIBE(EventCollectorGetFriendProgressRequest,
         Member<&EventCollectorGetFriendProgressRequest::eventType>(0));
// Receipts is written with a capital, unlike most fields here, and the member pointer has to match
// that spelling.
DESCRIBE(EventCollectorGetFriendProgressResponse,
         Member<&EventCollectorGetFriendProgressResponse::Receipts>(0));
DESCRIBE(LostSigilBeginRequest);
DESCRIBE(LostSigilBeginResponse, Member<&LostSigilBeginResponse::opponentTeam>(0));
// Describes nothing but the result; the opponent's team appears in the begin response and in the
// formation update below.
DESCRIBE(LostSigilCompletedRequest, Member<&LostSigilCompletedRequest::result>(0));
DESCRIBE(LostSigilCompletedResponse, Member<&LostSigilCompletedResponse::giftPack>(0));
DESCRIBE(LostSigilRefreshOpponentRequest);
DESCRIBE(LostSigilRefreshOpponentResponse);
DESCRIBE(LostSigilUpdateOpponentFormationRequest,
         Member<&LostSigilUpdateOpponentFormationRequest::opponentProfile>(0),
         Member<&LostSigilUpdateOpponentFormationRequest::opponentTeam>(1));
DESCRIBE(LostSigilUpdateOpponentFormationResponse);
DESCRIBE(ClaimRiseOfEmpireRewardRequest, Member<&ClaimRiseOfEmpireRewardRequest::rewardIndex>(0));
DESCRIBE(ClaimRiseOfEmpireRewardResponse, Member<&ClaimRiseOfEmpireRewardResponse::rewards>(0));
DESCRIBE(MarkAsSeenROERequest);
DESCRIBE(MarkAsSeenROEResponse);
DESCRIBE(MarkAsBoughtMonthlyOfferPackRequest);
DESCRIBE(MarkAsBoughtMonthlyOfferPackResponse);
DESCRIBE(MarkAsSeenRecommendRequest);
DESCRIBE(MarkAsSeenRecommendResponse);
// SeenDaily and SeendBossDaily keep the spelling of their struct. MarkAsSeenFortuneWheelRequest
// has the similar pair seenDaily and seenBossDaily at the same numbers, so the names cannot be
// copied between the two.
DESCRIBE(LunarEventMarkAsSeenDailyRequest, Member<&LunarEventMarkAsSeenDailyRequest::SeenDaily>(0),
         Member<&LunarEventMarkAsSeenDailyRequest::SeendBossDaily>(1));
DESCRIBE(LunarEventMarkAsSeenDailyResponse);
DESCRIBE(ClaimFortuneWheelChestRequest, Member<&ClaimFortuneWheelChestRequest::chestId>(0));
// Describes no reward, in contrast to the wheel reward response below.
DESCRIBE(ClaimFortuneWheelChestResponse);
DESCRIBE(ClaimFortuneWheelRewardRequest, Member<&ClaimFortuneWheelRewardRequest::numSpin>(0));
DESCRIBE(ClaimFortuneWheelRewardResponse, Member<&ClaimFortuneWheelRewardResponse::listItemIdxReceived>(0),
         Member<&ClaimFortuneWheelRewardResponse::giftPack>(1));
DESCRIBE(MarkAsSeenFortuneWheelRequest, Member<&MarkAsSeenFortuneWheelRequest::seenDaily>(0),
         Member<&MarkAsSeenFortuneWheelRequest::seenBossDaily>(1));
DESCRIBE(MarkAsSeenFortuneWheelResponse);
DESCRIBE(ClaimFortuneWheelRewardAdsRequest, Member<&ClaimFortuneWheelRewardAdsRequest::gameMode>(0),
         Member<&ClaimFortuneWheelRewardAdsRequest::matrixClaimData>(1));
// Has the same two entries at the same numbers as ClaimFortuneWheelRewardResponse, but stays a
// separate type, so a change to one list does not reach the other.
DESCRIBE(ClaimFortuneWheelRewardAdsResponse,
         Member<&ClaimFortuneWheelRewardAdsResponse::listItemIdxReceived>(0),
         Member<&ClaimFortuneWheelRewardAdsResponse::giftPack>(1));

}  // namespace talvenor
