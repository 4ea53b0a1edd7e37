#include "model/net/messages/CastleLordMessages.h"

#include "engine/describe/Describe.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleStatisticsHeroData.h"
#include "model/items/GiftPack.h"
#include "model/modes/Castle.h"

namespace talvenor {

DESCRIBE(CastleLordSetupAttackTeamRequest, Member<&Self::attackTeam>(0));
DESCRIBE(CastleLordSetupAttackTeamResponse);
DESCRIBE(CastleLordSetupDefenseTeamRequest,
         Member<&Self::defTeam>(0),
         Member<&Self::subDefTeam>(1),
         Member<&Self::castleId>(2));
DESCRIBE(CastleLordSetupDefenseTeamResponse);
DESCRIBE(GetCastleDataRequest);
DESCRIBE(GetCastleDataResponse, Member<&Self::castleSeasonData>(0));
DESCRIBE(CastleLordBeginRequest,
         Member<&Self::opponentId>(0),
         Member<&Self::opponentServer>(1),
         Member<&Self::opponentName>(2),
         Member<&Self::opponentLevel>(3),
         Member<&Self::opponentAvatar>(4),
         Member<&Self::opponentFrame>(5),
         Member<&Self::castleId>(6));
DESCRIBE(CastleLordBeginResponse, Member<&Self::freeTicketUsed>(0), Member<&Self::castleLordBattleId>(1));
DESCRIBE(CastleLordCompletedRequest,
         Member<&Self::result>(0),
         Member<&Self::castleId>(1),
         Member<&Self::opponentId>(2),
         Member<&Self::opponentServer>(3),
         Member<&Self::playerStatus>(4),
         Member<&Self::enemyStatus>(5),
         Member<&Self::playerStatisticsTeam1>(6),
         Member<&Self::opponentStatisticsTeam1>(7),
         Member<&Self::playerStatisticsTeam2>(8),
         Member<&Self::opponentStatisticsTeam2>(9),
         Member<&Self::playerStatisticsTeam3>(10),
         Member<&Self::opponentStatisticsTeam3>(11));
DESCRIBE(CastleLordCompletedResponse, Member<&Self::battleResult>(0), Member<&Self::botReward>(1));
DESCRIBE(CastleLordSetupPerkRequest,
         Member<&Self::perkId>(0),
         Member<&Self::castleId>(1),
         Member<&Self::isUnequip>(2));
DESCRIBE(CastleLordSetupPerkResponse);
DESCRIBE(CastleLordCollectResourceRequest, Member<&Self::castleId>(0));
DESCRIBE(CastleLordCollectResourceResponse, Member<&Self::giftPack>(0));
DESCRIBE(CastleLordCollectFamePointRequest, Member<&Self::castleId>(0));
DESCRIBE(CastleLordCollectFamePointResponse);
DESCRIBE(CastleLordGetStoreItemRequest, Member<&Self::isInit>(0));
DESCRIBE(CastleLordGetStoreItemResponse, Member<&Self::listItem>(0));
DESCRIBE(CastleLordBuyItemRequest,
         Member<&Self::itemId>(0),
         Member<&Self::useGem>(1),
         Member<&Self::idxItem>(2));
DESCRIBE(CastleLordBuyItemResponse, Member<&Self::giftPack>(0), Member<&Self::boughtPerk>(1));
DESCRIBE(CastleLordBuyTicketRequest, Member<&Self::bundleQuantity>(0));
DESCRIBE(CastleLordBuyTicketResponse, Member<&Self::giftPack>(0));
DESCRIBE(CastleLordUsePotionRequest);
DESCRIBE(CastleLordUsePotionResponse);
DESCRIBE(CastleLordUpdateOwnerRequest,
         Member<&Self::castleId>(0),
         Member<&Self::ownerId>(1),
         Member<&Self::ownerServer>(2),
         Member<&Self::ownerAvatar>(3),
         Member<&Self::ownerFrame>(4),
         Member<&Self::ownerLevel>(5));
DESCRIBE(CastleLordUpdateOwnerResponse);
DESCRIBE(CastleDataFromServer, Member<&Self::data>(0));
DESCRIBE(CastleLordOwnershipLostMessage, Member<&Self::castleId>(0));
DESCRIBE(RequestClaimDailySeasonReward, Member<&Self::isSeason>(0));
DESCRIBE(ClaimDailySeasonRewardResponse);
DESCRIBE(DevClaimAvatarFrameRequest);
DESCRIBE(DevClaimAvatarFrameResponse);
DESCRIBE(DevRequestGrantDailySeasonRequest);
DESCRIBE(DevRequestGrantDailySeasonResponse);

}  // namespace talvenor
