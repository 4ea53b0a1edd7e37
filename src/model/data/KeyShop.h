#pragma once

#include <memory>

#include "engine/values/DateTime.h"

namespace talvenor {

struct BoughtLimitOfferDestiny;
struct GemShop;
struct ShopBarrack;
struct ShopBeginnerPack;
struct ShopChallenger;
struct ShopClan;
struct ShopCustomOffer;
struct ShopDailyDeal;
struct ShopDesireSummon;
struct ShopDungeonPersonalCustom;
struct ShopGrandSummon;
struct ShopHeroGrowthCustom;
struct ShopHeroGrowthPack;
struct ShopInvestment;
struct ShopLoginOffer;
struct ShopPersonalOffers;
struct ShopResonate;
struct ShopSkinOffer;
struct ShopSubscription;
struct ShopSummonWishlist;
struct ShopSwitchRace;
struct ShopTournament;

/// The player's records of stores, offers, summons and the resonance.
struct KeyShop {
    KeyShop();

    std::shared_ptr<ShopDailyDeal> dailyDeal;
    std::shared_ptr<ShopChallenger> challenger;
    std::shared_ptr<ShopClan> clan;
    std::shared_ptr<ShopBarrack> barrack;
    std::shared_ptr<GemShop> gemShop;
    std::shared_ptr<ShopSwitchRace> switchRace;
    std::shared_ptr<ShopTournament> tournament;
    std::shared_ptr<ShopBeginnerPack> beginnerPack, advancePack;
    std::shared_ptr<BoughtLimitOfferDestiny> boughtLimitOfferDestiny;
    std::shared_ptr<ShopInvestment> shopInvestment;
    std::shared_ptr<ShopResonate> shopResonate;
    std::shared_ptr<ShopBeginnerPack> dailyOffer, weeklyOffer, monthlyOffer;
    std::shared_ptr<ShopSummonWishlist> summonWishlist;
    std::shared_ptr<ShopGrandSummon> grandSummon;
    std::shared_ptr<ShopBeginnerPack> eventOffer;
    std::shared_ptr<ShopPersonalOffers> personalOffers;
    std::shared_ptr<ShopInvestment> investmentPack2, investmentPack3;
    std::shared_ptr<ShopSubscription> subscriptionPack;
    std::shared_ptr<ShopDesireSummon> shopDesireSummon;
    std::shared_ptr<ShopHeroGrowthPack> shopHeroGrowthPack;
    std::shared_ptr<ShopCustomOffer> shopCustomOffer;
    std::shared_ptr<ShopHeroGrowthCustom> shopHeroGrowthCustom;
    std::shared_ptr<ShopDungeonPersonalCustom> shopDungeonPersonalCustom;
    std::shared_ptr<ShopLoginOffer> shopLoginOffer;
    std::shared_ptr<ShopSkinOffer> shopSkinOffer;

    /// Returns when the player last took a pack, or an unset date. Some kinds of packs don't count.
    DateTime GetLastTimePurchase() const;
};

}  // namespace talvenor
