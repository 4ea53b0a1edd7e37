#include "heroes/collection/HeroRating.h"

#include "engine/describe/Describe.h"

namespace talvenor {

DESCRIBE(ClientHeroRatingData, Member<&ClientHeroRatingData::playerId>(0),
         Member<&ClientHeroRatingData::playerName>(1), Member<&ClientHeroRatingData::rateDate>(2),
         Member<&ClientHeroRatingData::reviewContent>(3), Member<&ClientHeroRatingData::likes>(4),
         Member<&ClientHeroRatingData::dislikes>(5), Member<&ClientHeroRatingData::reactState>(6),
         Member<&ClientHeroRatingData::id>(7));
DESCRIBE(ClientHeroRating, Member<&ClientHeroRating::ratingData>(0), Member<&ClientHeroRating::avgScore>(1),
         Member<&ClientHeroRating::numRate>(2));
DESCRIBE(RateHeroCache, Member<&RateHeroCache::heroId>(0), Member<&RateHeroCache::score>(1),
         Member<&RateHeroCache::canReviewAt>(2), Member<&RateHeroCache::canScoreAt>(3));
DESCRIBE(RateHero, Member<&RateHero::rateCache>());

std::shared_ptr<RateHeroCache> RateHero::GetCachedByHeroId(int heroId) const {
    for (const auto& cache : rateCache)
        if (cache && cache->heroId == heroId) return cache;
    return nullptr;
}

}  // namespace talvenor
