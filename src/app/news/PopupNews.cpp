#include "app/news/PopupNews.h"

#include "data/PFDataManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/text/Translate.h"
#include "engine/time/After.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "model/social/PrivateMail.h"

namespace talvenor {

DESCRIBE(PopupNews, Extends<UIDialog>(), MEMBERS(txtTitle, ContentTitleNews, Glow),
         Member<&Self::LeftArrow, &Self::OnLeftArrow>().Caption("<"),
         Member<&Self::RightArrow, &Self::OnRightArrow>().Caption(">"));

void PopupNews::Shown() {
    constexpr float kUntilGlow = 0.75f;  // seconds
    Glow->SetActive(false);
    AfterUnscaled(kUntilGlow, Visit(), [this] { Glow->SetActive(true); });
    currentIndex_ = 0;
    ShowNews();
}
void PopupNews::OnLeftArrow() {
    --currentIndex_;
    ShowNews();
}
void PopupNews::OnRightArrow() {
    ++currentIndex_;
    ShowNews();
}

void PopupNews::ShowNews() {
    std::vector<std::shared_ptr<PlayerNews>> kept;
    for (const auto& news : PFDataManager::Instance().newsRead)
        if (news && news->status != MailStatus::DELETED && !IsExpired(*news)) kept.push_back(news);
    const int last = static_cast<int>(kept.size()) - 1;
    currentIndex_ = std::clamp(currentIndex_, 0, std::max(last, 0));
    LeftArrow->Owner().SetActive(currentIndex_ > 0);
    RightArrow->Owner().SetActive(currentIndex_ < last);
    txtTitle->SetText(Translate(last < 0 ? "UI_NEWS" : std::string_view(kept[currentIndex_]->title)));
    ContentTitleNews->SetText(
        Translate(last < 0 ? "UI_NO_NEWS" : std::string_view(kept[currentIndex_]->body)));
}

}  // namespace talvenor
