#pragma once

#include <memory>

#include "engine/values/Text.h"
#include "model/heroes/HeroRating.h"
#include "model/net/codes/NetAPICommand.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

COMMANDS(HeroRating, RATING_HERO_GET_RATING = 1800, RATING_HERO_REVIEW_HERO, RATING_HERO_RATE_HERO,
         RATING_HERO_REACT_REVIEW)

struct GetHeroRateRequest : Request<NetAPICommand::RATING_HERO_GET_RATING, struct GetHeroRateResponse> {
    Text playerId;
    int heroId = 0;
};
struct GetHeroRateResponse : Response<GetHeroRateRequest> {
    std::shared_ptr<ClientHeroRating> heroRating;
};

struct ReviewHeroRequest : Request<NetAPICommand::RATING_HERO_REVIEW_HERO, struct ReviewHeroResponse> {
    Text playerId, playerName, review;
    int heroId = 0;

    bool IsValid() const { return !playerId.empty() && !playerName.empty() && !review.empty(); }
};
struct ReviewHeroResponse : Response<ReviewHeroRequest> {
    std::shared_ptr<ClientHeroRating> clientHeroRating;
};

struct ScoreHeroRequest : Request<NetAPICommand::RATING_HERO_RATE_HERO, struct ScoreHeroResponse> {
    Text playerId;
    int heroId = 0, score = 0;
};
struct ScoreHeroResponse : Response<ScoreHeroRequest> {
    float aveScore = 0;
    int numRated = 0;
};

struct ReactReviewRequest : Request<NetAPICommand::RATING_HERO_REACT_REVIEW, struct ReactReviewResponse> {
    int heroId = 0;
    Text reactorId, reviewId;
    ReviewReactState reactState{};

    bool IsValid() const { return !reactorId.empty(); }
};
struct ReactReviewResponse : Response<ReactReviewRequest> {
    std::shared_ptr<ClientHeroRating> clientHeroRating;
};

}  // namespace talvenor
