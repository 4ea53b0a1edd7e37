#include "heroes/collection/UIReviewComp.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Markup.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Theme.h"
#include "heroes/collection/ClientRateHeroManager.h"
#include "ui/Confirm.h"
#include "ui/widgets/PublicPlayer.h"

namespace talvenor {

DESCRIBE(UIReviewComp, MEMBERS(txtName, txtReview, btnLike, txtNumLike, btnDislike, txtNumDislike),
         Operation<&Self::OnClickedLike>(), Operation<&Self::OnClickedDislike>());

void UIReviewComp::LoadReviewData(int heroId, std::shared_ptr<ClientHeroRatingData> review) {
    heroId_ = heroId;
    data_ = std::move(review);
    txtName->SetText(EscapeMarkup(PublicPlayer{.name = data_->playerName}.ShownName()));
    txtReview->SetText("<color=#85dce4>" + data_->rateDate.Format("dd.MM.yyyy") + "</color> " +
                       EscapeMarkup(data_->reviewContent));
    UpdateLikeData();
}

void UIReviewComp::UpdateLikeData() {
    const auto show = [&](const Ref<Button>& button, const Ref<Label>& count, int number,
                          ReviewReactState reaction, const char* color) {
        const bool isMine = data_->reactState == reaction;
        count->SetText(std::to_string(number));
        count->SetColor(isMine ? Color{} : Theme::ColorOf("faint"));
        button->Owner().Get<Image>()->SetColor(isMine ? Theme::ColorOf(color) : Color{});
    };
    show(btnLike, txtNumLike, data_->likes, ReviewReactState::LIKE, "gold");
    show(btnDislike, txtNumDislike, data_->dislikes, ReviewReactState::DISLIKE, "missing");
}

void UIReviewComp::OnClickedLike() { React(ReviewReactState::LIKE, "UI_RH_CONFIRM_REVOKE_LIKE"); }
void UIReviewComp::OnClickedDislike() { React(ReviewReactState::DISLIKE, "UI_RH_CONFIRM_REVOKE_DISLIKE"); }

void UIReviewComp::React(ReviewReactState reaction, const char* revoke) {
    if (!data_) return;
    if (data_->reactState == ReviewReactState::NONE) return Send(reaction);
    const bool isRevoked = data_->reactState == reaction;
    Confirm(
        isRevoked ? revoke : "UI_RH_CONFIRM_EDIT_REACTION", this,
        [this, review = data_, next = isRevoked ? ReviewReactState::NONE : reaction] {
            if (data_ == review) Send(next);
        },
        "UI_CONFIRM");
}

void UIReviewComp::Send(ReviewReactState reaction) {
    ClientRateHeroManager::RequestReactReview(
        heroId_, data_->id, reaction, [self = Ref(this), review = data_, reaction] {
            review->likes +=
                (reaction == ReviewReactState::LIKE) - (review->reactState == ReviewReactState::LIKE);
            review->dislikes +=
                (reaction == ReviewReactState::DISLIKE) - (review->reactState == ReviewReactState::DISLIKE);
            review->reactState = reaction;
            if (self && self->data_ == review) self->UpdateLikeData();
        });
}

}  // namespace talvenor
