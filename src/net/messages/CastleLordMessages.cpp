/*
 * Gives the castle lord message types below their field descriptions: DESCRIBE names a type, and
 * each Member entry ties one of its fields to a number. Numbers start at 0 in every list and rise
 * by one, and they belong to that type alone. Most types come as a request followed by its
 * response, and a type named without entries gets an empty field list. The fields are named
 * through member pointers, so renaming one in the header stops this code from compiling, while a
 * newly added field stays undescribed until it is listed here.
 */
#include "net/messages/CastleLordMessages.h"

#include "battle/BattleStatisticsHeroData.h"
#include "engine/describe/Describe.h"
#include "heroes/team_setup/BattleHeroInfo.h"
#include "modes/castle_lord/Castle.h"
#include "shop/GiftPack.h"

namespace talvenor {

DESCRIBE(CastleLordSetupAttackTeamRequest, Member<&CastleLordSetupAttackTeamRequest::attackTeam>(0));
DESCRIBE(CastleLordSetupAttackTeamResponse);
// Describes two teams and a castle id, while the attack setup above describes one team and no
// castle.
DESCRIBE(CastleLordSetupDefenseTeamRequest, Member<&CastleLordSetupDefenseTeamRequest::defTeam>(0),
         Member<&CastleLordSetupDefenseTeamRequest::subDefTeam>(1),
         Member<&CastleLordSetupDefenseTeamRequest::castleId>(2));
DESCRIBE(CastleLordSetupDefenseTeamResponse);
DESCRIBE(GetCastleDataRequest);
DESCRIBE(GetCastleDataResponse, Member<&GetCastleDataResponse::castleSeasonData>(0));
// The castle id comes last here, at 6, but is 2 in the defence setup above and 1 in the completion
// request below. Look the number up per type and never carry it over from another message.
DESCRIBE(CastleLordBeginRequest, Member<&CastleLordBeginRequest::opponentId>(0),
         Member<&CastleLordBeginRequest::opponentServer>(1), Member<&CastleLordBeginRequest::opponentName>(2),
         Member<&CastleLordBeginRequest::opponentLevel>(3),
         Member<&CastleLordBeginRequest::opponentAvatar>(4),
         Member<&CastleLordBeginRequest::opponentFrame>(5), Member<&CastleLordBeginRequest::castleId>(6));
// The completion request lists no battle id, so castleLordBattleId is not echoed there; that
// request names the fight by castleId, opponentId and opponentServer.
DESCRIBE(CastleLordBeginResponse, Member<&CastleLordBeginResponse::freeTicketUsed>(0),
         Member<&CastleLordBeginResponse::castleLordBattleId>(1));
// From 6 on, the statistics alternate between player and opponent, one pair per team. Team n has
// its player entry at 4 + 2n and its opponent entry at 5 + 2n, so team 3 sits at 10 and 11.
DESCRIBE(CastleLordCompletedRequest, Member<&CastleLordCompletedRequest::result>(0),
         Member<&CastleLordCompletedRequest::castleId>(1), Member<&CastleLordCompletedRequest::opponentId>(2),
         Member<&CastleLordCompletedRequest::opponentServer>(3),
         Member<&CastleLordCompletedRequest::playerStatus>(4),
         Member<&CastleLordCompletedRequest::enemyStatus>(5),
         Member<&CastleLordCompletedRequest::playerStatisticsTeam1>(6),
         Member<&CastleLordCompletedRequest::opponentStatisticsTeam1>(7),
         Member<&CastleLordCompletedRequest::playerStatisticsTeam2>(8),
         Member<&CastleLordCompletedRequest::opponentStatisticsTeam2>(9),
         Member<&CastleLordCompletedRequest::playerStatisticsTeam3>(10),
         Member<&CastleLordCompletedRequest::opponentStatisticsTeam3>(11));
DESCRIBE(CastleLordCompletedResponse, Member<&CastleLordCompletedResponse::battleResult>(0),
         Member<&CastleLordCompletedResponse::botReward>(1));
// The isUnequip flag shares this message with the perk and castle ids, so there is no second
// request type for the opposite action.
DESCRIBE(CastleLordSetupPerkRequest, Member<&CastleLordSetupPerkRequest::perkId>(0),
         Member<&CastleLordSetupPerkRequest::castleId>(1), Member<&CastleLordSetupPerkRequest::isUnequip>(2));
DESCRIBE(CastleLordSetupPerkResponse);
DESCRIBE(CastleLordCollectResourceRequest, Member<&CastleLordCollectResourceRequest::castleId>(0));
DESCRIBE(CastleLordCollectResourceResponse, Member<&CastleLordCollectResourceResponse::giftPack>(0));
DESCRIBE(CastleLordCollectFamePointRequest, Member<&CastleLordCollectFamePointRequest::castleId>(0));
// Unlike the resource collection response above, this one describes no gift pack.
DESCRIBE(CastleLordCollectFamePointResponse);
DESCRIBE(CastleLordGetStoreItemRequest, Member<&CastleLordGetStoreItemRequest::isInit>(0));
DESCRIBE(CastleLordGetStoreItemResponse, Member<&CastleLordGetStoreItemResponse::listItem>(0));
DESCRIBE(CastleLordBuyItemRequest, Member<&CastleLordBuyItemRequest::itemId>(0),
         Member<&CastleLordBuyItemRequest::useGem>(1), Member<&CastleLordBuyItemRequest::idxItem>(2));
DESCRIBE(CastleLordBuyItemResponse, Member<&CastleLordBuyItemResponse::giftPack>(0),
         Member<&CastleLordBuyItemResponse::boughtPerk>(1));
DESCRIBE(CastleLordBuyTicketRequest, Member<&CastleLordBuyTicketRequest::bundleQuantity>(0));
DESCRIBE(CastleLordBuyTicketResponse, Member<&CastleLordBuyTicketResponse::giftPack>(0));
DESCRIBE(CastleLordUsePotionRequest);
DESCRIBE(CastleLordUsePotionResponse);
DESCRIBE(CastleLordUpdateOwnerRequest, Member<&CastleLordUpdateOwnerRequest::castleId>(0),
         Member<&CastleLordUpdateOwnerRequest::ownerId>(1),
         Member<&CastleLordUpdateOwnerRequest::ownerServer>(2),
         Member<&CastleLordUpdateOwnerRequest::ownerAvatar>(3),
         Member<&CastleLordUpdateOwnerRequest::ownerFrame>(4),
         Member<&CastleLordUpdateOwnerRequest::ownerLevel>(5));
DESCRIBE(CastleLordUpdateOwnerResponse);
// This type and CastleLordOwnershipLostMessage have no request and response counterpart among
// these descriptions.
DESCRIBE(CastleDataFromServer, Member<&CastleDataFromServer::data>(0));
DESCRIBE(CastleLordOwnershipLostMessage, Member<&CastleLordOwnershipLostMessage::castleId>(0));
DESCRIBE(RequestClaimDailySeasonReward, Member<&RequestClaimDailySeasonReward::isSeason>(0));
DESCRIBE(ClaimDailySeasonRewardResponse);
DESCRIBE(DevClaimAvatarFrameRequest);
DESCRIBE(DevClaimAvatarFrameResponse);
DESCRIBE(DevRequestGrantDailySeasonRequest);
DESCRIBE(DevRequestGrantDailySeasonResponse);

}  // namespace talvenor
