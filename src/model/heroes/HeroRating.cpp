#include "model/heroes/HeroRating.h"

#include "engine/describe/Describe.h"
#include "engine/values/FindBy.h"
#include "foundation/UtcTime.h"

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
    return FindBy(rateCache, &RateHeroCache::heroId, heroId);
}

int RateHero::GetMyScoreForHero(int heroId) const {
    const auto said = GetCachedByHeroId(heroId);
    return said ? said->score : 0;
}
bool RateHero::DidScoreHero(int heroId) const {
    const auto said = GetCachedByHeroId(heroId);
    return said && UtcTime::Now() < said->canScoreAt;
}
bool RateHero::DidReviewHero(int heroId) const {
    const auto said = GetCachedByHeroId(heroId);
    return said && UtcTime::Now() < said->canReviewAt;
}

RateHeroCache& RateHero::Of(int heroId) {
    if (const auto said = GetCachedByHeroId(heroId)) return *said;
    return *rateCache.emplace_back(std::make_shared<RateHeroCache>(RateHeroCache{.heroId = heroId}));
}
void RateHero::SetScoreHeroFlag(int heroId, int score) {
    RateHeroCache& said = Of(heroId);
    said.score = score;
    said.canScoreAt = UtcTime::Tomorrow();
}
void RateHero::SetReviewHeroFlag(int heroId) { Of(heroId).canReviewAt = UtcTime::Tomorrow(); }

}  // namespace talvenor
