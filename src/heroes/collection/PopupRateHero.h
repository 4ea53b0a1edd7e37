#pragma once

#include "ui/UIDialog.h"

namespace talvenor {

class Button;
class Image;
class Label;
class TextInput;
class Toggle;
struct ConfigHeroRecord;

struct PopupRateHeroParam {
    const ConfigHeroRecord* configHero = nullptr;

    bool IsComplete() const { return configHero != nullptr; }
};

/// What players think of a hero. Players who have raised it far enough may give it a score and a review.
class PopupRateHero : public DialogWith<PopupRateHeroParam> {
public:
    Ref<Image> imgHero;
    Ref<Label> txtAveScore, txtNumScore;
    Ref<Toggle> tabLatest, tabPopular, tabMine;
    Ref<SceneObject> pnlContentReviews;
    Ref<Button> btnMore, btnScore, btnReview;
    Ref<SceneObject> pnlScoreHero, pnlScoreButtons;
    Ref<Label> txtPoint;
    Ref<SceneObject> pnlReviewHero;
    Ref<TextInput> inputField;

    void RenderReviews();
    void OnClickedLoadMore();

    // The first two open the forms for a score and a review, the other two send them.

    void OnClickedScoreHero();
    void OnClickedReviewHero();
    void OnClickedScore();
    void OnConfirmClicked();

    // These close the forms without sending.

    void OnClickedCloseScore() { pnlScoreHero->SetActive(false); }
    void OnClickedCloseReview() { pnlReviewHero->SetActive(false); }

    void Shown() override;

private:
    void Setup();
    void RenderHeroScore();
    void ChooseScore(int score);
    /// Returns true if the player may rate the hero. If not, tells the player why.
    bool MayRate(bool isReview) const;

    const ConfigHeroRecord* hero_ = nullptr;
    bool mayRate_ = false;
    int maxRenderReview_ = 0, currentScore_ = 0;
};

}  // namespace talvenor
