#include "model/net/messages/HeroRatingMessages.h"

#include "engine/describe/Describe.h"
#include "model/heroes/HeroRating.h"

namespace talvenor {

DESCRIBE(GetHeroRateRequest, Member<&Self::playerId>(0), Member<&Self::heroId>(1));
DESCRIBE(GetHeroRateResponse, Member<&Self::heroRating>(0));
DESCRIBE(ReviewHeroRequest,
         Member<&Self::playerId>(0),
         Member<&Self::playerName>(1),
         Member<&Self::review>(2),
         Member<&Self::heroId>(3));
DESCRIBE(ReviewHeroResponse, Member<&Self::clientHeroRating>(0));
DESCRIBE(ScoreHeroRequest, Member<&Self::playerId>(0), Member<&Self::heroId>(1), Member<&Self::score>(2));
DESCRIBE(ScoreHeroResponse, Member<&Self::aveScore>(0), Member<&Self::numRated>(1));
DESCRIBE(ReactReviewRequest,
         Member<&Self::heroId>(0),
         Member<&Self::reactorId>(1),
         Member<&Self::reviewId>(2),
         Member<&Self::reactState>(3));
DESCRIBE(ReactReviewResponse, Member<&Self::clientHeroRating>(0));

}  // namespace talvenor
