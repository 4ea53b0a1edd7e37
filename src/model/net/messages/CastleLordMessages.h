#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/List.h"
#include "engine/values/Text.h"
#include "model/battle/BattleHeroInfo.h"
#include "model/battle/BattleResult.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct BattleStatisticsHeroData;
struct CastleSeasonData;
struct CastleStoreItem;
struct GiftPack;

COMMANDS(CastleLord, CASTLE_LORD_SETUP_ATK_TEAM = 2400, CASTLE_LORD_SETUP_DEF_TEAM, CASTLE_LORD_GET_DATA,
         CASTLE_LORD_BEGIN, CASTLE_LORD_COMPLETE, CASTLE_LORD_SETUP_PERK, CASTLE_LORD_COLLECT_RESOURCE,
         CASTLE_LORD_COLLECT_FAME_POINT, CASTLE_LORD_GET_STORE_ITEM, CASTLE_LORD_BUY_STORE_ITEM,
         CASTLE_LORD_BUY_TICKET, CASTLE_LORD_USE_REVIVE, CASTLE_LORD_UPDATE_OWNER, CASTLE_LORD_DATA_MESSAGE,
         CASTLE_LORD_LOST_OWNER, DEV_CL_CLAIM_DAILY_SEASON, DEV_CL_CLAIM_AVATAR_FRAME,
         DEV_CL_GRANT_DAILY_SEASON)

struct CastleLordSetupAttackTeamRequest
    : Request<NetAPICommand::CASTLE_LORD_SETUP_ATK_TEAM, struct CastleLordSetupAttackTeamResponse> {
    HeroTeams attackTeam;
};
struct CastleLordSetupAttackTeamResponse : Response<CastleLordSetupAttackTeamRequest> {};

struct CastleLordSetupDefenseTeamRequest
    : Request<NetAPICommand::CASTLE_LORD_SETUP_DEF_TEAM, struct CastleLordSetupDefenseTeamResponse> {
    HeroTeams defTeam, subDefTeam;
    int castleId = 0;
};
struct CastleLordSetupDefenseTeamResponse : Response<CastleLordSetupDefenseTeamRequest> {};

struct GetCastleDataRequest : Request<NetAPICommand::CASTLE_LORD_GET_DATA, struct GetCastleDataResponse> {};
struct GetCastleDataResponse : Response<GetCastleDataRequest> {
    std::shared_ptr<CastleSeasonData> castleSeasonData;
};

struct CastleLordBeginRequest : Request<NetAPICommand::CASTLE_LORD_BEGIN, struct CastleLordBeginResponse> {
    Text opponentId;  // "bt" for the computer
    int opponentServer = 0;
    Text opponentName;
    int opponentLevel = 0, opponentAvatar = 0, opponentFrame = 0, castleId = 0;
};
struct CastleLordBeginResponse : Response<CastleLordBeginRequest> {
    int freeTicketUsed = 0;
    List<int64_t> castleLordBattleId;  // of the three battles
};

struct CastleLordCompletedRequest
    : Request<NetAPICommand::CASTLE_LORD_COMPLETE, struct CastleLordCompletedResponse> {
    BattleResult result{};
    int castleId = 0;
    Text opponentId;
    int opponentServer = 0;
    HeroTeams playerStatus, enemyStatus;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam1;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam1;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam2;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam2;
    List<std::shared_ptr<BattleStatisticsHeroData>> playerStatisticsTeam3;
    List<std::shared_ptr<BattleStatisticsHeroData>> opponentStatisticsTeam3;
};
struct CastleLordCompletedResponse : Response<CastleLordCompletedRequest> {
    BattleResult battleResult{};
    std::shared_ptr<GiftPack> botReward;
};

struct CastleLordSetupPerkRequest
    : Request<NetAPICommand::CASTLE_LORD_SETUP_PERK, struct CastleLordSetupPerkResponse> {
    int perkId = 0, castleId = 0;
    bool isUnequip = false;
};
struct CastleLordSetupPerkResponse : Response<CastleLordSetupPerkRequest> {};

struct CastleLordCollectResourceRequest
    : Request<NetAPICommand::CASTLE_LORD_COLLECT_RESOURCE, struct CastleLordCollectResourceResponse> {
    int castleId = 0;
};
struct CastleLordCollectResourceResponse : Response<CastleLordCollectResourceRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct CastleLordCollectFamePointRequest
    : Request<NetAPICommand::CASTLE_LORD_COLLECT_FAME_POINT, struct CastleLordCollectFamePointResponse> {
    int castleId = 0;

    bool IsValid() const { return castleId > 0; }
};
struct CastleLordCollectFamePointResponse : Response<CastleLordCollectFamePointRequest> {};

struct CastleLordGetStoreItemRequest
    : Request<NetAPICommand::CASTLE_LORD_GET_STORE_ITEM, struct CastleLordGetStoreItemResponse> {
    bool isInit = false;  // false: the player pays for other items
};
struct CastleLordGetStoreItemResponse : Response<CastleLordGetStoreItemRequest> {
    List<std::shared_ptr<CastleStoreItem>> listItem;
};

struct CastleLordBuyItemRequest
    : Request<NetAPICommand::CASTLE_LORD_BUY_STORE_ITEM, struct CastleLordBuyItemResponse> {
    Text itemId;
    bool useGem = false;
    int idxItem = 0;
};
struct CastleLordBuyItemResponse : Response<CastleLordBuyItemRequest> {
    std::shared_ptr<GiftPack> giftPack;
    bool boughtPerk = false;
};

struct CastleLordBuyTicketRequest
    : Request<NetAPICommand::CASTLE_LORD_BUY_TICKET, struct CastleLordBuyTicketResponse> {
    int bundleQuantity = 0;
};
struct CastleLordBuyTicketResponse : Response<CastleLordBuyTicketRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct CastleLordUsePotionRequest
    : Request<NetAPICommand::CASTLE_LORD_USE_REVIVE, struct CastleLordUsePotionResponse> {};
struct CastleLordUsePotionResponse : Response<CastleLordUsePotionRequest> {};

struct CastleLordUpdateOwnerRequest
    : Request<NetAPICommand::CASTLE_LORD_UPDATE_OWNER, struct CastleLordUpdateOwnerResponse> {
    int castleId = 0;
    Text ownerId;
    int ownerServer = 0, ownerAvatar = 0, ownerFrame = 0, ownerLevel = 0;
};
struct CastleLordUpdateOwnerResponse : Response<CastleLordUpdateOwnerRequest> {};

struct CastleDataFromServer : OneWay<NetAPICommand::CASTLE_LORD_DATA_MESSAGE> {
    std::shared_ptr<CastleSeasonData> data;
};

struct CastleLordOwnershipLostMessage : OneWay<NetAPICommand::CASTLE_LORD_LOST_OWNER> {
    int castleId = 0;
};

struct RequestClaimDailySeasonReward
    : Request<NetAPICommand::DEV_CL_CLAIM_DAILY_SEASON, struct ClaimDailySeasonRewardResponse> {
    bool isSeason = false;
};
struct ClaimDailySeasonRewardResponse : Response<RequestClaimDailySeasonReward> {};

struct DevClaimAvatarFrameRequest
    : Request<NetAPICommand::DEV_CL_CLAIM_AVATAR_FRAME, struct DevClaimAvatarFrameResponse> {};
struct DevClaimAvatarFrameResponse : Response<DevClaimAvatarFrameRequest> {};

struct DevRequestGrantDailySeasonRequest
    : Request<NetAPICommand::DEV_CL_GRANT_DAILY_SEASON, struct DevRequestGrantDailySeasonResponse> {};
struct DevRequestGrantDailySeasonResponse : Response<DevRequestGrantDailySeasonRequest> {};

}  // namespace talvenor
