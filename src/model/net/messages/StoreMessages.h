#pragma once

#include <cstdint>
#include <memory>

#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

struct GiftPack;
struct PFShopBarrackData;
struct PFShopChallengerData;
struct PFShopClanData;
struct PFShopDailyDealData;
struct PFShopTournamentData;

COMMANDS(Store, BUY_DAILY_DEAL = 420, REFRESH_DAILY_DEAL, BUY_BARRACK, REFRESH_BARRACK, BUY_TOURNAMENT = 427,
         REFRESH_TOURNAMENT, BUY_CHALLENGER, REFRESH_CHALLENGER, BUY_CLAN_SHOP = 448, REFRESH_CLAN_SHOP)

struct BuyShopDailyDealRequest : Request<NetAPICommand::BUY_DAILY_DEAL, struct BuyShopDailyDealResponse> {
    int idx = 0;

    bool IsValid() const { return idx >= 0 && idx < 12; }
};
struct BuyShopDailyDealResponse : Response<BuyShopDailyDealRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct RefreshShopDailyDealRequest
    : Request<NetAPICommand::REFRESH_DAILY_DEAL, struct RefreshShopDailyDealResponse> {};
struct RefreshShopDailyDealResponse : Response<RefreshShopDailyDealRequest> {
    List<std::shared_ptr<PFShopDailyDealData>> listItem;
    int64_t timeRefresh = 0;  // Unix seconds
};

struct BuyShopBarrackRequest : Request<NetAPICommand::BUY_BARRACK, struct BuyShopBarrackResponse> {
    int idx = 0;

    bool IsValid() const { return idx >= 0 && idx < 16; }
};
struct BuyShopBarrackResponse : Response<BuyShopBarrackRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct RefreshShopBarrackRequest
    : Request<NetAPICommand::REFRESH_BARRACK, struct RefreshShopBarrackResponse> {};
struct RefreshShopBarrackResponse : Response<RefreshShopBarrackRequest> {
    List<std::shared_ptr<PFShopBarrackData>> listItem;
    int64_t timeRefresh = 0;  // Unix seconds
};

struct BuyShopTournamentRequest : Request<NetAPICommand::BUY_TOURNAMENT, struct BuyShopTournamentResponse> {
    int idx = 0;

    bool IsValid() const { return idx >= 0 && idx < 16; }
};
struct BuyShopTournamentResponse : Response<BuyShopTournamentRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct RefreshShopTournamentRequest
    : Request<NetAPICommand::REFRESH_TOURNAMENT, struct RefreshShopTournamentResponse> {};
struct RefreshShopTournamentResponse : Response<RefreshShopTournamentRequest> {
    List<std::shared_ptr<PFShopTournamentData>> listItem;
    DateTime timeRefresh;
};

struct BuyShopChallengerRequest : Request<NetAPICommand::BUY_CHALLENGER, struct BuyShopChallengerResponse> {
    int idx = 0;

    bool IsValid() const { return idx >= 0 && idx < 16; }
};
struct BuyShopChallengerResponse : Response<BuyShopChallengerRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct RefreshShopChallengerRequest
    : Request<NetAPICommand::REFRESH_CHALLENGER, struct RefreshShopChallengerResponse> {};
struct RefreshShopChallengerResponse : Response<RefreshShopChallengerRequest> {
    List<std::shared_ptr<PFShopChallengerData>> listItem;
    DateTime timeRefresh;
};

struct BuyShopClanRequest : Request<NetAPICommand::BUY_CLAN_SHOP, struct BuyShopClanResponse> {
    int idx = 0;
};
struct BuyShopClanResponse : Response<BuyShopClanRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct RefreshShopClanRequest : Request<NetAPICommand::REFRESH_CLAN_SHOP, struct RefreshShopClanResponse> {};
struct RefreshShopClanResponse : Response<RefreshShopClanRequest> {
    List<std::shared_ptr<PFShopClanData>> listItem;
    DateTime timeRefresh;
};

}  // namespace talvenor
