#include "Answers.h"
#include "PlayerStore.h"
#include "Waits.h"
#include "engine/values/Utf16.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/net/codes/NetAPIErrorCode.h"
#include "model/net/messages/HeroRatingMessages.h"

namespace talvenor::backend {
namespace {

using Rating = std::shared_ptr<ClientHeroRating>;

/// What all players say about a hero, as one of them reads it.
Rating RatingOf(int heroId, const StoredPlayer& reader, GameServer& server) {
    auto rating = std::make_shared<ClientHeroRating>();
    int sum = 0;
    for (const StoredPlayer* player : server.Players().Ranking("level")) {
        const auto said = player->Section<RateHero>().GetCachedByHeroId(heroId);
        if (said && said->score > 0) sum += said->score, ++rating->numRate;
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

/// Changes what the player has said about a hero of his own.
template <class Change>
void Say(StoredPlayer& player, int heroId, Change change) {
    const auto* hero = GameConfigManager::configHero->GetConfigRecordById(heroId);
    if (!hero) throw Refusal{NetAPIErrorCode::HERO_ID_CONF_NOT_FOUND};
    if (!player.FindItem(hero->catalogId)) throw Refusal{NetAPIErrorCode::HERO_INSTANCE_NOT_EXIST};
    player.Edit<RateHero>([&](auto& all) {
        auto said = all.GetCachedByHeroId(heroId);
        if (!said) {
            said = std::make_shared<RateHeroCache>(RateHeroCache{.heroId = heroId});
            all.rateCache.push_back(said);
        }
        change(*said);
    });
}

GetHeroRateResponse Read(StoredPlayer& player, const GetHeroRateRequest& request, GameServer& server) {
    return {.heroRating = RatingOf(request.heroId, player, server)};
}

ScoreHeroResponse Score(StoredPlayer& player, const ScoreHeroRequest& request, GameServer& server) {
    if (request.score < 1 || request.score > RateHero::kBestScore)
        throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    Say(player, request.heroId, [&](RateHeroCache& said) {
        if (UtcTime::Now() < said.canScoreAt) throw Refusal{NetAPIErrorCode::RATE_HERO_SCORED};
        said.score = request.score;
        said.canScoreAt = UtcTime::Tomorrow();
    });
    const Rating rating = RatingOf(request.heroId, player, server);
    return {.aveScore = rating->avgScore, .numRated = rating->numRate};
}

ReviewHeroResponse Review(StoredPlayer& player, const ReviewHeroRequest& request, GameServer& server) {
    if (Utf16Length(request.review) > RateHero::kLongestReview) throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
    Say(player, request.heroId, [&](RateHeroCache& said) {
        if (UtcTime::Now() < said.canReviewAt) throw Refusal{NetAPIErrorCode::RATE_HERO_REVIEWED};
        said.canReviewAt = UtcTime::Tomorrow();
    });
    player.reviews[request.heroId] = {.text = request.review, .written = UtcTime::Now()};
    return {.clientHeroRating = RatingOf(request.heroId, player, server)};
}

ReactReviewResponse React(StoredPlayer& player, const ReactReviewRequest& request, GameServer& server) {
    StoredPlayer* author = server.Players().Find(request.reviewId);
    if (!author || !author->reviews.Contains(request.heroId)) throw Refusal{NetAPIErrorCode::WRONG_REQUEST};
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

const Waits<RateHero> nextReviews("next reviews", [](auto& all, auto cut) {
    for (const auto& said : all.rateCache)
        for (DateTime* again : {&said->canScoreAt, &said->canReviewAt}) cut(*again, UtcTime::Tomorrow());
});

}  // namespace
}  // namespace talvenor::backend
