#include "model/data/KeyShop.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "model/data/CreateRecords.h"
#include "model/heroes/ShopResonate.h"
#include "model/shop/ShopOffers.h"
#include "model/shop/ShopPacks.h"
#include "model/shop/ShopStores.h"
#include "model/shop/ShopSummon.h"

namespace talvenor {

DESCRIBE(KeyShop, Member<&Self::dailyDeal>("0"), Member<&Self::challenger>("1"), Member<&Self::clan>("2"),
         Member<&Self::barrack>("3"), Member<&Self::gemShop>("4"), Member<&Self::switchRace>("5"),
         Member<&Self::tournament>("6"), Member<&Self::beginnerPack>("7"), Member<&Self::advancePack>("8"),
         Member<&Self::boughtLimitOfferDestiny>("9"), Member<&Self::shopInvestment>("10"),
         Member<&Self::shopResonate>("11"), Member<&Self::dailyOffer>("12"), Member<&Self::weeklyOffer>("13"),
         Member<&Self::monthlyOffer>("14"), Member<&Self::summonWishlist>("15"),
         Member<&Self::grandSummon>("16"), Member<&Self::eventOffer>("17"),
         Member<&Self::personalOffers>("18"), Member<&Self::investmentPack2>("19"),
         Member<&Self::investmentPack3>("20"), Member<&Self::subscriptionPack>("21"),
         Member<&Self::shopDesireSummon>("22"), Member<&Self::shopHeroGrowthPack>("23"),
         Member<&Self::shopCustomOffer>("24"), Member<&Self::shopHeroGrowthCustom>("25"),
         Member<&Self::shopDungeonPersonalCustom>("26"), Member<&Self::shopLoginOffer>("27"),
         Member<&Self::shopSkinOffer>("28"));

KeyShop::KeyShop() { CreateRecords(*this); }

DateTime KeyShop::GetLastTimePurchase() const {
    DateTime last;
    const auto look = [&](const auto&... bought) {
        ((last = bought ? std::max(last, bought->LastPurchase) : last), ...);
    };
    look(gemShop, beginnerPack, advancePack, shopInvestment, dailyOffer, weeklyOffer, monthlyOffer,
         eventOffer);
    return subscriptionPack ? std::max(last, subscriptionPack->LastPurchased) : last;
}

}  // namespace talvenor
