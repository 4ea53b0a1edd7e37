#pragma once

#include <functional>

#include "model/heroes/HeroRating.h"
#include "net/api/RequestSender.h"

namespace talvenor {

/// Scores and reviews of heroes. They are cached until the session ends; changes come with the server's
/// answers to the player's own scores, reviews and reactions.
class ClientRateHeroManager {
public:
    using Callback = std::function<void()>;

    /// These return null or 0 until the hero's rating is known.
    static const Map<Text, std::shared_ptr<ClientHeroRatingData>>* GetHeroRateData(int heroId);
    static float GetHeroScore(int heroId);
    static int GetNumRateHero(int heroId);

    /// Fetches the rating of a hero. `callback` runs when it is there, which may be at once.
    static void GetHeroRate(int heroId, Callback callback);

    // These send the player's own score, review or reaction. `callback` runs when the server has accepted it.

    static void RequestScoreHero(int heroId, int score, Callback callback);
    static void RequestReviewHero(int heroId, const Text& review, Callback callback);
    static void RequestReactReview(int heroId, const Text& reviewId, ReviewReactState reaction,
                                   Callback callback);

    static void ForgetAll();

private:
    using Rating = std::shared_ptr<ClientHeroRating>;
    static inline Map<int, Rating> dictRating_{kEmpty};  // by hero
    static inline RequestSender sender_;
};

}  // namespace talvenor
