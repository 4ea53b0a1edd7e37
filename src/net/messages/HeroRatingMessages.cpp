#include "net/messages/HeroRatingMessages.h"

#include "engine/describe/Describe.h"
#include "heroes/collection/HeroRating.h"

namespace talvenor {

DESCRIBE(GetHeroRateRequest, Member<&GetHeroRateRequest::playerId>(0),
         Member<&GetHeroRateRequest::heroId>(1));
DESCRIBE(GetHeroRateResponse, Member<&GetHeroRateResponse::heroRating>(0));
DESCRIBE(ReviewHeroRequest, Member<&ReviewHeroRequest::playerId>(0),
         Member<&ReviewHeroRequest::playerName>(1), Member<&ReviewHeroRequest::review>(2),
         Member<&ReviewHeroRequest::heroId>(3));
DESCRIBE(ReviewHeroResponse, Member<&ReviewHeroResponse::clientHeroRating>(0));
DESCRIBE(ScoreHeroRequest, Member<&ScoreHeroRequest::playerId>(0), Member<&ScoreHeroRequest::heroId>(1),
         Member<&ScoreHeroRequest::score>(2));
DESCRIBE(ScoreHeroResponse, Member<&ScoreHeroResponse::aveScore>(0), Member<&ScoreHeroResponse::numRated>(1));
DESCRIBE(ReactReviewRequest, Member<&ReactReviewRequest::heroId>(0),
         Member<&ReactReviewRequest::reactorId>(1), Member<&ReactReviewRequest::reviewId>(2),
         Member<&ReactReviewRequest::reactState>(3));
DESCRIBE(ReactReviewResponse, Member<&ReactReviewResponse::clientHeroRating>(0));

}  // namespace talvenor
