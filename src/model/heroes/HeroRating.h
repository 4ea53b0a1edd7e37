#pragma once

#include <memory>

#include "engine/describe/Enum.h"
#include "engine/values/DateTime.h"
#include "engine/values/List.h"
#include "engine/values/Map.h"
#include "engine/values/Text.h"

namespace talvenor {

ENUM(ReviewReactState, int, NONE, LIKE, DISLIKE)

/// One player's review of a hero.
struct ClientHeroRatingData {
    Text playerId, playerName;
    DateTime rateDate;
    Text reviewContent;
    int likes = 0, dislikes = 0;
    ReviewReactState reactState{};  // the reading player's own
    Text id;
};

struct ClientHeroRating {
    Map<Text, std::shared_ptr<ClientHeroRatingData>> ratingData = kEmpty;  // by id of the review
    float avgScore = 0;
    int numRate = 0;
};

/// The player's score for one hero, and when he can score and review it again.
struct RateHeroCache {
    int heroId = 0, score = 0;
    DateTime canReviewAt, canScoreAt;
};

/// Which heroes the player has scored and reviewed.
struct RateHero {
    static constexpr int kBestScore = 5, kLongestReview = 300;

    List<std::shared_ptr<RateHeroCache>> rateCache = kEmpty;

    /// Returns the player's score and dates for a hero, or null if there are none.
    std::shared_ptr<RateHeroCache> GetCachedByHeroId(int heroId) const;
    /// Returns the player's score for a hero, or 0 if there is none yet.
    int GetMyScoreForHero(int heroId) const;
    // These return whether the player has scored or reviewed the hero today. Tomorrow he can do it again.
    bool DidScoreHero(int heroId) const;
    bool DidReviewHero(int heroId) const;
    void SetScoreHeroFlag(int heroId, int score);
    void SetReviewHeroFlag(int heroId);

private:
    RateHeroCache& Of(int heroId);
};

}  // namespace talvenor
