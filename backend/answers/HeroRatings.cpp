#include "Answers.h"
#include "PlayerStore.h"
#include "WaitLimit.h"
#include "engine/values/Utf16.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/net/messages/HeroRatingMessages.h"

namespace talvenor::backend {
namespace {

using Rating = std::shared_ptr<ClientHeroRating>;

/// Returns all players' ratings and reviews of a hero, with the reactions of `reader`.
Rating RatingOf(int heroId, const StoredPlayer& reader, GameServer& server) {
    auto rating = std::make_shared<ClientHeroRating>();
    int sum = 0;
    for (const StoredPlayer* player : server.Players().Everybody()) {
        const int score = player->Section<RateHero>().GetMyScoreForHero(heroId);
        if (score > 0) sum += score, ++rating->numRate;
        const HeroReview* review = player->reviews.Find(heroId);
        if (!review) continue;
        ClientHeroRatingData shown{
            .playerId = player->id,
            .playerName = player->displayName,
            .rateDate = review->written,
            .reviewContent = review->text,
            .reactState = static_cast<ReviewReactState>(review->reactions.Get(reader.id)),
            .id = player->id};
        for (const auto& [_, reaction] : review->reactions) {
            shown.likes += reaction == static_cast<int>(ReviewReactState::LIKE);
            shown.dislikes += reaction == static_cast<int>(ReviewReactState::DISLIKE);
        }
        rating->ratingData[player->id] = std::make_shared<ClientHeroRatingData>(std::move(shown));
    }
    if (rating->numRate > 0) rating->avgScore = static_cast<float>(sum) / static_cast<float>(rating->numRate);
    return rating;
}

void CheckOwnsHero(const StoredPlayer& player, int heroId) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordById(heroId);
    if (!hero) throw Refusal{Error::HERO_ID_CONF_NOT_FOUND};
    if (!player.FindItem(hero->catalogId)) throw Refusal{Error::HERO_INSTANCE_NOT_EXIST};
}

GetHeroRateResponse Read(StoredPlayer& player, const GetHeroRateRequest& request, GameServer& server) {
    return {.heroRating = RatingOf(request.heroId, player, server)};
}

ScoreHeroResponse Score(StoredPlayer& player, const ScoreHeroRequest& request, GameServer& server) {
    if (request.score < 1 || request.score > RateHero::kBestScore) throw Refusal{Error::WRONG_REQUEST};
    CheckOwnsHero(player, request.heroId);
    player.Edit<RateHero>([&](auto& said) {
        if (said.DidScoreHero(request.heroId)) throw Refusal{Error::RATE_HERO_SCORED};
        said.SetScoreHeroFlag(request.heroId, request.score);
    });
    const Rating rating = RatingOf(request.heroId, player, server);
    return {.aveScore = rating->avgScore, .numRated = rating->numRate};
}

ReviewHeroResponse Review(StoredPlayer& player, const ReviewHeroRequest& request, GameServer& server) {
    if (Utf16Length(request.review) > RateHero::kLongestReview) throw Refusal{Error::WRONG_REQUEST};
    CheckOwnsHero(player, request.heroId);
    player.Edit<RateHero>([&](auto& said) {
        if (said.DidReviewHero(request.heroId)) throw Refusal{Error::RATE_HERO_REVIEWED};
        said.SetReviewHeroFlag(request.heroId);
    });
    player.reviews[request.heroId] = {.text = request.review, .written = UtcTime::Now()};
    return {.clientHeroRating = RatingOf(request.heroId, player, server)};
}

ReactReviewResponse React(StoredPlayer& player, const ReactReviewRequest& request, GameServer& server) {
    StoredPlayer* author = server.Players().Find(request.reviewId);
    if (!author || !author->reviews.Contains(request.heroId)) throw Refusal{Error::WRONG_REQUEST};
    const auto change = [&] {
        author->reviews[request.heroId].reactions[player.id] = static_cast<int>(request.reactState);
    };
    if (author == &player)
        change();
    else
        server.Players().Change(*author, change);
    return {.clientHeroRating = RatingOf(request.heroId, player, server)};
}

const Answers answers(Read, Score, Review, React);

const WaitLimit<RateHero> nextReviews("next reviews", [](auto& all, auto cut) {
    for (const auto& said : all.rateCache)
        for (DateTime* again : {&said->canScoreAt, &said->canReviewAt}) cut(*again, UtcTime::Tomorrow());
});

}  // namespace
}  // namespace talvenor::backend
