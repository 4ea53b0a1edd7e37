#include "heroes/collection/ClientRateHeroManager.h"

#include "data/Me.h"
#include "foundation/SessionReset.h"
#include "model/net/messages/HeroRatingMessages.h"
#include "net/api/ServerAPINetwork.h"

namespace talvenor {

/// Reviews include the player's own reaction to them, so another account has to fetch them anew.
static const bool follows = (OnSessionReset().Add<&ClientRateHeroManager::ForgetAll>(), true);
void ClientRateHeroManager::ForgetAll() { dictRating_.clear(); }

const Map<Text, std::shared_ptr<ClientHeroRatingData>>* ClientRateHeroManager::GetHeroRateData(int heroId) {
    const Rating* rating = dictRating_.Find(heroId);
    return rating && *rating ? &(*rating)->ratingData : nullptr;
}
float ClientRateHeroManager::GetHeroScore(int heroId) {
    const Rating* rating = dictRating_.Find(heroId);
    return rating && *rating ? (*rating)->avgScore : 0;
}
int ClientRateHeroManager::GetNumRateHero(int heroId) {
    const Rating* rating = dictRating_.Find(heroId);
    return rating && *rating ? (*rating)->numRate : 0;
}

void ClientRateHeroManager::GetHeroRate(int heroId, Callback callback) {
    if (dictRating_.Find(heroId)) return callback();
    AskOnce(kForever, GetHeroRateRequest{.playerId = Me().PlayerId, .heroId = heroId},
            [heroId, callback = std::move(callback)](GetHeroRateResponse& answer) {
                dictRating_[heroId] = answer.heroRating;
                callback();
            });
}

void ClientRateHeroManager::RequestScoreHero(int heroId, int score, Callback callback) {
    sender_.Send(ScoreHeroRequest{.playerId = Me().PlayerId, .heroId = heroId, .score = score},
                 [heroId, callback = std::move(callback)](ScoreHeroResponse& answer) {
                     Rating& rating = dictRating_[heroId];
                     if (!rating) rating = std::make_shared<ClientHeroRating>();
                     rating->avgScore = answer.aveScore;
                     rating->numRate = answer.numRated;
                     callback();
                 });
}

void ClientRateHeroManager::RequestReviewHero(int heroId, const Text& review, Callback callback) {
    sender_.Send(ReviewHeroRequest{.playerId = Me().PlayerId,
                                   .playerName = Me().Profile.DisplayName(),
                                   .review = review,
                                   .heroId = heroId},
                 [heroId, callback = std::move(callback)](ReviewHeroResponse& answer) {
                     dictRating_[heroId] = answer.clientHeroRating;
                     callback();
                 });
}

void ClientRateHeroManager::RequestReactReview(int heroId, const Text& reviewId, ReviewReactState reaction,
                                               Callback callback) {
    sender_.Send(
        ReactReviewRequest{
            .heroId = heroId, .reactorId = Me().PlayerId, .reviewId = reviewId, .reactState = reaction},
        [heroId, callback = std::move(callback)](ReactReviewResponse& answer) {
            dictRating_[heroId] = answer.clientHeroRating;
            callback();
        });
}

}  // namespace talvenor
