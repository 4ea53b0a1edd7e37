#include "model/shop/ShopSummon.h"

#include "engine/describe/Describe.h"
#include "model/rules/GameFormula.h"

namespace talvenor {

DESCRIBE(ShopGrandSummon,
         Member<&Self::usedFirst10>(0),
         Member<&Self::itemHeroEpicSelected>(1),
         Member<&Self::itemHeroLegendSelected>(2),
         Member<&Self::newestHeroEpicId>(3),
         Member<&Self::newestHeroLegendId>(4));
DESCRIBE(ShopDesireSummon,
         Member<&Self::countSummonLegendary>(0),
         Member<&Self::expiredAt>(1),
         Member<&Self::heroLegendarySelected>(2),
         Member<&Self::countSummonEpic>(3),
         Member<&Self::heroEpicSelected>(4));
DESCRIBE(ShopSummonWishlist, Member<&Self::rateEpic>(0), Member<&Self::rateLegendary>(1));
DESCRIBE(ShopSwitchRace, Member<&Self::bought>(0), Member<&Self::time>(1), Member<&Self::raceSelected>(2));

bool ShopSwitchRace::IsBoughtRace(ERace race) const { return bought >> GameFormula::GetIndexRace(race) & 1; }

}  // namespace talvenor
