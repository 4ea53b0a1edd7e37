#include "heroes/collection/PopupRateHero.h"

#include <algorithm>

#include "data/Me.h"
#include "engine/describe/Describe.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rows.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextInput.h"
#include "engine/ui/Toggle.h"
#include "engine/values/OrEmpty.h"
#include "heroes/collection/ClientRateHeroManager.h"
#include "heroes/collection/UIReviewComp.h"
#include "model/battle/SpecialUnits.h"
#include "model/config/ConfigHero.h"
#include "model/config/GameConfigManager.h"
#include "model/heroes/HeroRating.h"
#include "ui/UIManager.h"
#include "ui/widgets/ButtonExtension.h"
#include "ui/widgets/EmptyNote.h"
#include "ui/widgets/OnTap.h"

namespace talvenor {

struct RateHeroScoreComp : Component {
    Ref<SceneObject> fxHighlight;
    Ref<Label> txtScore;
};
DESCRIBE(RateHeroScoreComp, MEMBERS(fxHighlight, txtScore));

DESCRIBE(PopupRateHero, Extends<UIDialog>(), MEMBERS(imgHero, txtAveScore, txtNumScore),
         Child<ToggleGroup>("Tabs"),
         Member<&Self::tabLatest, &Self::RenderReviews>().In("Tabs").Caption("UI_RH_LASTEST_REVIEW"),
         Member<&Self::tabPopular, &Self::RenderReviews>().In("Tabs").Caption("UI_RH_POPULAR_REVIEW"),
         Member<&Self::tabMine, &Self::RenderReviews>().In("Tabs").Caption("UI_RH_MY_REVIEW"),
         Member<&Self::pnlContentReviews>().Rows<UIReviewComp>(),
         Member<&Self::btnMore, &Self::OnClickedLoadMore>().Caption("UI_MORE"), MEMBERS(pnlScoreHero),
         Member<&Self::pnlScoreButtons>().In("pnlScoreHero").Rows<RateHeroScoreComp>(),
         Member<&Self::txtPoint>().In("pnlScoreHero"),
         Operation<&Self::OnClickedCloseScore>().Button().In("pnlScoreHero").Caption("UI_CANCEL"),
         Operation<&Self::OnClickedScore>().Button().In("pnlScoreHero").Caption("UI_CONFIRM"),
         MEMBERS(pnlReviewHero), Member<&Self::inputField>().In("pnlReviewHero").Caption("UI_RH_YOUR_REVIEW"),
         Operation<&Self::OnClickedCloseReview>().Button().In("pnlReviewHero").Caption("UI_CANCEL"),
         Operation<&Self::OnConfirmClicked>().Button().In("pnlReviewHero").Caption("UI_SEND"),
         Member<&Self::btnScore, &Self::OnClickedScoreHero>().Caption("UI_RH_RATE"),
         Member<&Self::btnReview, &Self::OnClickedReviewHero>().Caption("UI_RH_REVIEW"));

namespace {

constexpr int kFirstScore = 3;
constexpr int kRowsAtOnce = 10;

}  // namespace

void PopupRateHero::Shown() {
    hero_ =
        useMockupData ? GameConfigManager::configHero->GetConfigRecordById(kFirstHero) : param_.configHero;
    imgHero->SetPicture("banner_" + hero_->name);
    inputField->SetLimit(RateHero::kLongestReview);
    if (useMockupData) return Setup();
    // Hides everything until the reviews are there, or else the player could see or answer those of another
    // hero.
    mayRate_ = false;
    for (SceneObject* part : {&*pnlScoreHero, &*pnlReviewHero, &btnMore->Owner()}) part->SetActive(false);
    for (const Ref<Label>& text : {txtAveScore, txtNumScore}) text->SetText("");
    for (const Ref<Button>& button : {btnScore, btnReview}) button->SetInteractable(false);
    Rows(pnlContentReviews, 0, [](int, UIReviewComp&) {});
    EmptyNote::SetKnown(pnlContentReviews, false);
    ClientRateHeroManager::GetHeroRate(hero_->id, [self = Ref(this), hero = hero_] {
        if (self && self->hero_ == hero) self->Setup();
    });
}

void PopupRateHero::Setup() {
    tabLatest->ShowOn(true);
    maxRenderReview_ = kRowsAtOnce;
    pnlScoreHero->SetActive(false);
    pnlReviewHero->SetActive(false);
    RenderHeroScore();
    RenderReviews();
    const ItemRef hero = Me().Inventory.FirstOfItemId(hero_->catalogId);
    constexpr int kLevelToRate = 60;
    const bool mayRate = hero && Me().GetLevelHero(*hero) >= kLevelToRate;
    for (const Ref<Button>& button : {btnScore, btnReview}) {
        button->SetInteractable(true);
        ButtonExtension::SetImageMaterial(*button, mayRate);
    }
    mayRate_ = mayRate;
}

void PopupRateHero::RenderHeroScore() {
    const int count = ClientRateHeroManager::GetNumRateHero(hero_->id);
    txtAveScore->SetText(count > 0 ? Format("{0:0.#}", ClientRateHeroManager::GetHeroScore(hero_->id))
                                   : Translate("UI_RH_NOT_YET_RATE"));
    txtNumScore->SetText(std::to_string(count));
}

void PopupRateHero::RenderReviews() {
    std::vector<std::shared_ptr<ClientHeroRatingData>> reviews;
    if (const auto* all = ClientRateHeroManager::GetHeroRateData(hero_->id))
        for (const auto& [id, review] : *all)
            if (review) reviews.push_back(review);
    EmptyNote::Say(pnlContentReviews, reviews.empty() ? "UI_RH_BE_FIRST_REVIEW" : "UI_RH_YOUR_REVIEW");
    EmptyNote::SetKnown(pnlContentReviews, true);

    if (tabMine->IsOn())
        std::erase_if(reviews, [](const auto& review) { return review->playerId != Me().PlayerId; });
    else if (tabPopular->IsOn())
        std::ranges::stable_sort(reviews, std::greater(),
                                 [](const auto& review) { return review->likes + review->dislikes; });
    else
        std::ranges::stable_sort(reviews, std::greater(),
                                 [](const auto& review) { return review->rateDate; });
    btnMore->Owner().SetActive(std::ssize(reviews) > maxRenderReview_);
    Rows(pnlContentReviews, std::min<size_t>(reviews.size(), maxRenderReview_),
         [&](int i, UIReviewComp& row) { row.LoadReviewData(hero_->id, reviews[i]); });
}

void PopupRateHero::OnClickedLoadMore() {
    maxRenderReview_ += kRowsAtOnce;
    RenderReviews();
    pnlContentReviews->GetInParents<ScrollView>()->SetVerticalPosition(0);
}

bool PopupRateHero::MayRate(bool isReview) const {
    const RateHero mine = OrEmpty(Me().Data.KeyActivity.rateHero);
    const bool isLocked = isReview ? mine.DidReviewHero(hero_->id) : mine.DidScoreHero(hero_->id);
    const char* reason = !mayRate_   ? "UI_CANT_RATE_UNTIL_LEVEL_60"
                         : !isLocked ? nullptr
                         : isReview  ? "UI_RH_HERO_REVIEW_LOCK"
                                     : "UI_RH_HERO_SCORE_LOCK";
    if (reason) ShowFloatingText(reason);
    return !reason;
}

void PopupRateHero::OnClickedScoreHero() {
    if (pnlScoreHero->IsActive() || !MayRate(false)) return;
    pnlReviewHero->SetActive(false);
    pnlScoreHero->SetActive(true);
    const int score = OrEmpty(Me().Data.KeyActivity.rateHero).GetMyScoreForHero(hero_->id);
    ChooseScore(score > 0 ? score : kFirstScore);
}

void PopupRateHero::ChooseScore(int score) {
    currentScore_ = score;
    txtPoint->SetText(Translate("UI_X_POINT", score));
    Rows(pnlScoreButtons, RateHero::kBestScore, [&](int i, RateHeroScoreComp& button) {
        button.txtScore->SetText(std::to_string(i + 1));
        button.fxHighlight->SetActive(i + 1 == currentScore_);
        OnTap(button.Owner().GetOrAdd<Button>(), [this, i] { ChooseScore(i + 1); });
    });
}

void PopupRateHero::OnClickedScore() {
    if (OrEmpty(Me().Data.KeyActivity.rateHero).GetMyScoreForHero(hero_->id) == currentScore_)
        return pnlScoreHero->SetActive(false);
    ClientRateHeroManager::RequestScoreHero(hero_->id, currentScore_, [self = Ref(this), hero = hero_] {
        if (!self || self->hero_ != hero) return;
        self->RenderHeroScore();
        self->pnlScoreHero->SetActive(false);
    });
}

void PopupRateHero::OnClickedReviewHero() {
    if (pnlReviewHero->IsActive() || !MayRate(true)) return;
    pnlScoreHero->SetActive(false);
    pnlReviewHero->SetActive(true);
    inputField->SetText("");
}

void PopupRateHero::OnConfirmClicked() {
    const Text review(std::string(Trim(inputField->GetText())));
    if (review.empty()) return ShowFloatingText("UI_RH_PLEASE_TYPE_YOU_REVIEW");
    ClientRateHeroManager::RequestReviewHero(hero_->id, review, [self = Ref(this), hero = hero_] {
        if (!self || self->hero_ != hero) return;
        self->RenderReviews();
        self->pnlReviewHero->SetActive(false);
    });
}

}  // namespace talvenor
