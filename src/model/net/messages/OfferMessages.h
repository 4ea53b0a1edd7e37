/*
 * Declares the messages for buying, claiming and choosing shop offers: gem packs, cards,
 * investment and battle passes, hero growth packs, custom offers and skins. As a rule a request
 * names its response type and that response derives from Response of the request;
 * SaveLimitOfferDestinyRequest alone names none. Claims mostly bring back a GiftPack, while
 * purchases and selections often return nothing of their own. Many requests check their own fields
 * in IsValid, and what counts as valid differs from one to the next, even for fields with the same
 * name.
 */
#pragma once

#include <memory>

#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

// Only declared, since the messages hold these types through shared_ptr; reading an offer or a
// gift takes the full definition.
struct GiftPack;
struct PFShopCustomOffer;

// The codes come in several runs, and a name without a number is one more than its predecessor:
// CLAIM_MONTHLY_CARD is 434, SUBSCRIPTION 453 and UPDATE_LOGIN_OFFER_PACK 471. A new name inside a
// run would move those up to the next explicit number, so it should get a number of its own or go
// at the end of a run.
COMMANDS(Offer, CLAIM_GEM_SHOP = 424, CLAIM_BEGINNER_PACK = 431, SAVE_LIMIT_OFFER_DESTINY = 433,
         CLAIM_MONTHLY_CARD, CLAIM_INVESTMENT_PACK = 436, CLAIM_INVESTMENT_PACK_REWARD,
         ACTIVE_BATTLE_PASS = 445, BUY_LEVEL_BATTLE_PASS, CLAIM_BATTLE_PASS_REWARD,
         CLAIM_PERSONAL_OFFER = 452, SUBSCRIPTION, CLAIM_FREE_GROWTH_PACK = 461, BUY_HERO_GROWTH_PACK,
         CLAIM_CUSTOM_OFFER_REWARD, REFRESH_CUSTOM_DAILY_OFFER, SELECT_ITEM_CUSTOM_OFFER,
         BUY_HERO_GROWTH_CUSTOM_PACK, LOCK_HERO_GROWTH_CUSTOM_PACK, SELECT_ITEM_CUSTOM_DUNGEON_OFFER,
         CLAIM_CUSTOM_DUNGEON_OFFER, CLAIM_LOGIN_OFFER_PACK, UPDATE_LOGIN_OFFER_PACK,
         CLAIM_BIG_OFFER_REWARD = 1000, CLAIM_SKIN_PACK = 2201, MARK_SEEN_SKIN_OFFER = 2203)

struct ClaimGemShopRequest : Request<NetAPICommand::CLAIM_GEM_SHOP, struct ClaimGemShopResponse> {
    Text productId;

    bool IsValid() const { return !productId.empty(); }
};
struct ClaimGemShopResponse : Response<ClaimGemShopRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimBeginnerOrAdvancePackRequest
    : Request<NetAPICommand::CLAIM_BEGINNER_PACK, struct ClaimBeginnerOrAdvancePackResponse> {
    Text productId;
    int merchantType = 0;  // a MerchantShopType
    int merchantItemId = 0;
    bool isEventOffer = false;

    // Only productId is checked; the merchant fields and isEventOffer may keep their defaults.
    bool IsValid() const { return !productId.empty(); }
};
struct ClaimBeginnerOrAdvancePackResponse : Response<ClaimBeginnerOrAdvancePackRequest> {
    std::shared_ptr<GiftPack> reward;
};

/// Sent just before a purchase, so the purchase still finds its pack if the game ends in between.
struct SaveLimitOfferDestinyRequest : Request<NetAPICommand::SAVE_LIMIT_OFFER_DESTINY> {
    // An int here, unlike the Text productId of the claims in this header, so the two can't be
    // assigned to each other as they are.
    int productId = 0;
    int merchantType = 0;  // a MerchantShopType
    int merchantItemId = 0;

    // Both ids count from 1. merchantType is not tested, so its default 0 passes.
    bool IsValid() const { return productId >= 1 && merchantItemId > 0; }
};

struct ClaimMonthlyCardRequest : Request<NetAPICommand::CLAIM_MONTHLY_CARD, struct ClaimMonthlyCardResponse> {
    Text productId;

    bool IsValid() const { return !productId.empty(); }
};
struct ClaimMonthlyCardResponse : Response<ClaimMonthlyCardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimInvestmentPackRequest
    : Request<NetAPICommand::CLAIM_INVESTMENT_PACK, struct ClaimInvestmentPackResponse> {
    Text productId;

    bool IsValid() const { return !productId.empty(); }
};
struct ClaimInvestmentPackResponse : Response<ClaimInvestmentPackRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimInvestmentPackRewardRequest
    : Request<NetAPICommand::CLAIM_INVESTMENT_PACK_REWARD, struct ClaimInvestmentPackRewardResponse> {
    int recordId = 0;

    // Record ids count from 1, which makes the default 0 invalid.
    bool IsValid() const { return recordId > 0; }
};
struct ClaimInvestmentPackRewardResponse : Response<ClaimInvestmentPackRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ActiveBattlePassRequest : Request<NetAPICommand::ACTIVE_BATTLE_PASS, struct ActiveBattlePassResponse> {
    Text productId;

    bool IsValid() const { return !productId.empty(); }
};
struct ActiveBattlePassResponse : Response<ActiveBattlePassRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct BuyBattlePassLevelRequest
    : Request<NetAPICommand::BUY_LEVEL_BATTLE_PASS, struct BuyBattlePassLevelResponse> {
    Text alias;  // "HEROIC", "CRUSADE" or "GLORIUS"
    int uptoLevel = 0, spendGem = 0;

    // All three must be set: "HEROIC" with uptoLevel 5 and spendGem 0 is refused, because levels
    // can't be bought for nothing.
    bool IsValid() const { return !alias.empty() && uptoLevel >= 1 && spendGem > 0; }
};
struct BuyBattlePassLevelResponse : Response<BuyBattlePassLevelRequest> {};

struct ClaimBattlePassRewardRequest
    : Request<NetAPICommand::CLAIM_BATTLE_PASS_REWARD, struct ClaimBattlePassRewardResponse> {
    Text alias;  // "HEROIC", "CRUSADE" or "GLORIUS"
    List<int> freeList, paidList;

    // One filled list is enough, so free rewards can be claimed without paid ones. With freeList
    // holding 3 and paidList empty the request passes; with both empty it fails.
    bool IsValid() const { return !alias.empty() && !(freeList.empty() && paidList.empty()); }
};
struct ClaimBattlePassRewardResponse : Response<ClaimBattlePassRewardRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimPersonalOfferRequest
    : Request<NetAPICommand::CLAIM_PERSONAL_OFFER, struct ClaimPersonalOfferResponse> {
    Text productId;
    int merchantItemId = 0;

    // merchantItemId is left out of the check, so a request with only a productId passes.
    bool IsValid() const { return !productId.empty(); }
};
struct ClaimPersonalOfferResponse : Response<ClaimPersonalOfferRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct SubscriptionRequest : Request<NetAPICommand::SUBSCRIPTION, struct SubscriptionResponse> {
    Text productId;
    bool isTrial = false;
};
// Carries no fields of its own, so what a subscription gives is not part of this answer.
struct SubscriptionResponse : Response<SubscriptionRequest> {};

struct GetFreePackRequest : Request<NetAPICommand::CLAIM_FREE_GROWTH_PACK, struct GetFreePackResponse> {
    Text catalogId;
    int packId = 0;
};
struct GetFreePackResponse : Response<GetFreePackRequest> {};

struct BuyHeroGrowthPackRequest
    : Request<NetAPICommand::BUY_HERO_GROWTH_PACK, struct BuyHeroGrowthPackResponse> {
    Text catalogId;
    int packId = 0;
};
struct BuyHeroGrowthPackResponse : Response<BuyHeroGrowthPackRequest> {};

struct ClaimCustomOfferRequest
    : Request<NetAPICommand::CLAIM_CUSTOM_OFFER_REWARD, struct ClaimCustomOfferResponse> {
    // The values run from 0 to 3. IsValid depends on their order, so a new type must go inside the
    // tested range or the upper bound must move with it.
    enum { TYPE_DAILY_OFFER, TYPE_WEEKLY_OFFER, TYPE_MONTHLY_OFFER, TYPE_EVENT_OFFER };

    int type = 0, pack = 0;

    // The default type 0 is TYPE_DAILY_OFFER and passes; 4 fails. pack is not tested.
    bool IsValid() const { return type >= TYPE_DAILY_OFFER && type <= TYPE_EVENT_OFFER; }
};
struct ClaimCustomOfferResponse : Response<ClaimCustomOfferRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct RefreshCustomDailyOfferRequest
    : Request<NetAPICommand::REFRESH_CUSTOM_DAILY_OFFER, struct RefreshCustomDailyOfferResponse> {};
struct RefreshCustomDailyOfferResponse : Response<RefreshCustomDailyOfferRequest> {
    // Offers come by int key as shared pointers, so an entry has to be checked for null before it
    // is read.
    Map<int, std::shared_ptr<PFShopCustomOffer>> newOffers;
};

struct SelectItemCustomOfferRequest
    : Request<NetAPICommand::SELECT_ITEM_CUSTOM_OFFER, struct SelectItemCustomOfferResponse> {
    // Starts at 1 so that the numbers agree with those in ClaimCustomOfferRequest, where 0 is the
    // daily offer. Daily offers have no value here.
    enum { TYPE_WEEKLY_OFFER = 1, TYPE_MONTHLY_OFFER, TYPE_EVENT_OFFER };

    int type = 0, pack = 0;
    List<int> listConfigId;

    bool IsValid() const {
        // The default type 0 lies below TYPE_WEEKLY_OFFER, so a request whose type was never set
        // fails. Type 2 with pack 0 and one config id passes, but with an empty listConfigId it
        // does not.
        return type >= TYPE_WEEKLY_OFFER && type <= TYPE_EVENT_OFFER && !listConfigId.empty() && pack >= 0;
    }
};
struct SelectItemCustomOfferResponse : Response<SelectItemCustomOfferRequest> {};

struct BuyHeroGrowthCustomRequest
    : Request<NetAPICommand::BUY_HERO_GROWTH_CUSTOM_PACK, struct BuyHeroGrowthCustomResponse> {
    int packId = 0;

    // Just the default 0 is refused; other values pass, negative ones included.
    bool IsValid() const { return packId != 0; }
};
struct BuyHeroGrowthCustomResponse : Response<BuyHeroGrowthCustomRequest> {};

struct LockHeroGrowthCustomRequest
    : Request<NetAPICommand::LOCK_HERO_GROWTH_CUSTOM_PACK, struct LockHeroGrowthCustomResponse> {
    Text hero;  // catalogue id

    bool IsValid() const { return !hero.empty(); }
};
struct LockHeroGrowthCustomResponse : Response<LockHeroGrowthCustomRequest> {};

struct SelectItemCustomDungeonOfferRequest
    : Request<NetAPICommand::SELECT_ITEM_CUSTOM_DUNGEON_OFFER, struct SelectItemCustomDungeonOfferResponse> {
    int pack = 0;
    List<int> listConfigId;

    // Follows SelectItemCustomOfferRequest without the type: pack 0 passes, but at least one
    // config id must be chosen.
    bool IsValid() const { return !listConfigId.empty() && pack >= 0; }
};
struct SelectItemCustomDungeonOfferResponse : Response<SelectItemCustomDungeonOfferRequest> {};

struct ClaimCustomDungeonOfferRequest
    : Request<NetAPICommand::CLAIM_CUSTOM_DUNGEON_OFFER, struct ClaimCustomDungeonOfferResponse> {
    int pack = 0;

    // Pack 0 fails here, so the sender has to set the field.
    bool IsValid() const { return pack > 0; }
};
struct ClaimCustomDungeonOfferResponse : Response<ClaimCustomDungeonOfferRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimLoginOfferPackRequest
    : Request<NetAPICommand::CLAIM_LOGIN_OFFER_PACK, struct ClaimLoginOfferPackResponse> {
    // Neither id is checked by this struct, so an empty one is not caught here.
    Text remoteId, catalogId;
};
struct ClaimLoginOfferPackResponse : Response<ClaimLoginOfferPackRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct UpdateLoginOfferPackRequest
    : Request<NetAPICommand::UPDATE_LOGIN_OFFER_PACK, struct UpdateLoginOfferPackResponse> {
    int limitShowUp = 0;
};
struct UpdateLoginOfferPackResponse : Response<UpdateLoginOfferPackRequest> {};

struct ClaimBigOfferRequest : Request<NetAPICommand::CLAIM_BIG_OFFER_REWARD, struct ClaimBigOfferResponse> {
    // These values are separate from the types of the custom offers, although both start at 0; a
    // type from one enum must not be put into the other's request.
    enum { TYPE_FIRST_PURCHASE, TYPE_GIFT_OF_SAINT, TYPE_MIRACLE_GIFT, TYPE_FORTUNE_GIFT };

    int type = 0;

    // Accepts 0 to 3. As 0 is also the default, a request whose type was never set passes as
    // TYPE_FIRST_PURCHASE.
    bool IsValid() const { return type >= TYPE_FIRST_PURCHASE && type <= TYPE_FORTUNE_GIFT; }
};
struct ClaimBigOfferResponse : Response<ClaimBigOfferRequest> {
    std::shared_ptr<GiftPack> reward;
};

struct ClaimSkinPackRequest : Request<NetAPICommand::CLAIM_SKIN_PACK, struct ClaimSkinPackResponse> {
    Text productId;

    bool IsValid() const { return !productId.empty(); }
};
struct ClaimSkinPackResponse : Response<ClaimSkinPackRequest> {
    std::shared_ptr<GiftPack> giftPack;
};

struct MarkSeenSkinOfferRequest
    : Request<NetAPICommand::MARK_SEEN_SKIN_OFFER, struct MarkSeenSkinOfferResponse> {
    List<int> seenSkinIds;
};
struct MarkSeenSkinOfferResponse : Response<MarkSeenSkinOfferRequest> {
    // A list of the same kind as in the request comes back, so the two can be compared by id.
    List<int> seenSkinIds;
};

}  // namespace talvenor
