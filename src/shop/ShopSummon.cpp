#include "shop/ShopSummon.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ShopGrandSummon, Member<&ShopGrandSummon::usedFirst10>(0),
         Member<&ShopGrandSummon::itemHeroEpicSelected>(1),
         Member<&ShopGrandSummon::itemHeroLegendSelected>(2), Member<&ShopGrandSummon::newestHeroEpicId>(3),
         Member<&ShopGrandSummon::newestHeroLegendId>(4));
DESCRIBE(ShopDesireSummon, Member<&ShopDesireSummon::countSummonLegendary>(0),
         Member<&ShopDesireSummon::expiredAt>(1), Member<&ShopDesireSummon::heroLegendarySelected>(2),
         Member<&ShopDesireSummon::countSummonEpic>(3), Member<&ShopDesireSummon::heroEpicSelected>(4));
DESCRIBE(ShopSummonWishlist, Member<&ShopSummonWishlist::rateEpic>(0),
         Member<&ShopSummonWishlist::rateLegendary>(1));
DESCRIBE(ShopSwitchRace, Member<&ShopSwitchRace::bought>(0), Member<&ShopSwitchRace::time>(1),
         Member<&ShopSwitchRace::raceSelected>(2));

}  // namespace talvenor
