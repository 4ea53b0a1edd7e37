#include "heroes/collection/ClientRateHeroManager.h"

#include "data/ClientDataPlayer.h"
#include "net/api/ServerAPINetwork.h"
#include "net/messages/HeroRatingMessages.h"
#include "ui/UIManager.h"

namespace talvenor {
namespace {

/// Nothing can be tapped until the answer is there.
template <class Question>
void Ask(Question question, std::function<void(typename Question::Answer&)> success) {
    using Answer = typename Question::Answer;
    UIManager::Instance().ShowLoading();
    const auto hide = [] { UIManager::Instance().HideLoading(); };
    const bool isSent = ServerAPINetwork::Instance().SendRequest(
        std::move(question), {.success =
                                  [success = std::move(success), hide](Answer& answer, ClientDataPlayer&) {
                                      hide();
                                      success(answer);
                                  },
                              .error = [hide](Answer&, int) { hide(); },
                              .onTimeOut = hide});
    if (!isSent) hide();
}

}  // namespace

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
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    Ask(GetHeroRateRequest{.playerId = me->PlayerId, .heroId = heroId},
        [heroId, callback = std::move(callback)](GetHeroRateResponse& answer) {
            dictRating_[heroId] = answer.heroRating;
            callback();
        });
}

void ClientRateHeroManager::RequestScoreHero(int heroId, int score, Callback callback) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    Ask(ScoreHeroRequest{.playerId = me->PlayerId, .heroId = heroId, .score = score},
        [heroId, callback = std::move(callback)](ScoreHeroResponse& answer) {
            Rating& rating = dictRating_[heroId];
            if (!rating) rating = std::make_shared<ClientHeroRating>();
            rating->avgScore = answer.aveScore;
            rating->numRate = answer.numRated;
            callback();
        });
}

void ClientRateHeroManager::RequestReviewHero(int heroId, const Text& review, Callback callback) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    Ask(ReviewHeroRequest{.playerId = me->PlayerId,
                          .playerName = me->Profile.DisplayName(),
                          .review = review,
                          .heroId = heroId},
        [heroId, callback = std::move(callback)](ReviewHeroResponse& answer) {
            dictRating_[heroId] = answer.clientHeroRating;
            callback();
        });
}

void ClientRateHeroManager::RequestReactReview(int heroId, const Text& reviewId, ReviewReactState reaction,
                                               Callback callback) {
    const ClientDataPlayer* me = ClientDataPlayer::PlayerMe();
    if (!me) return;
    Ask(
        ReactReviewRequest{
            .heroId = heroId, .reactorId = me->PlayerId, .reviewId = reviewId, .reactState = reaction},
        [heroId, callback = std::move(callback)](ReactReviewResponse& answer) {
            dictRating_[heroId] = answer.clientHeroRating;
            callback();
        });
}

}  // namespace talvenor
