#pragma once

#include <memory>

#include "engine/scene/Component.h"

namespace talvenor {

class Button;
class Label;
enum class ReviewReactState : int;
struct ClientHeroRatingData;

/// What a player has written about a hero, and how others like it.
class UIReviewComp : public Component {
public:
    Ref<Label> txtName, txtReview, txtNumLike, txtNumDislike;
    Ref<Button> btnLike, btnDislike;

    void LoadReviewData(int heroId, std::shared_ptr<ClientHeroRatingData> review);
    void OnClickedLike();
    void OnClickedDislike();

private:
    void UpdateLikeData();
    /// Sends a reaction, or takes it back if the player has already given it.
    void React(ReviewReactState reaction, const char* revoke);
    void Send(ReviewReactState reaction);

    std::shared_ptr<ClientHeroRatingData> data_;
    int heroId_ = 0;
};

}  // namespace talvenor
