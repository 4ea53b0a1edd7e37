#include "model/heroes/HeroRating.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClientHeroRatingData,
         Member<&Self::playerId>(0),
         Member<&Self::playerName>(1),
         Member<&Self::rateDate>(2),
         Member<&Self::reviewContent>(3),
         Member<&Self::likes>(4),
         Member<&Self::dislikes>(5),
         Member<&Self::reactState>(6),
         Member<&Self::id>(7));
DESCRIBE(ClientHeroRating,
         Member<&Self::ratingData>(0),
         Member<&Self::avgScore>(1),
         Member<&Self::numRate>(2));
DESCRIBE(RateHeroCache,
         Member<&Self::heroId>(0),
         Member<&Self::score>(1),
         Member<&Self::canReviewAt>(2),
         Member<&Self::canScoreAt>(3));
DESCRIBE(RateHero, MEMBERS(rateCache));

std::shared_ptr<RateHeroCache> RateHero::GetCachedByHeroId(int heroId) const {
    for (const auto& cache : rateCache)
        if (cache && cache->heroId == heroId) return cache;
    return nullptr;
}

}  // namespace talvenor
