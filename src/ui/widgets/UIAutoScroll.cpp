#include "ui/widgets/UIAutoScroll.h"

#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/ScrollView.h"

namespace talvenor {

DESCRIBE(UIAutoScroll, Member<&Self::scrollRect>().Outside(), MEMBERS(duration, TimesScrollSq));

void UIAutoScroll::OnCreated() {
    if (!scrollRect) scrollRect = Owner().Get<ScrollView>();
}

void UIAutoScroll::Show() {
    passes_ = 0;
    Owner().SetActive(true);
}

void UIAutoScroll::OnFrame() {
    passes_ += Clock::UnscaledFrameTime() / duration;
    const float done = std::floor(passes_), way = passes_ - done;
    if (static_cast<int>(done) >= TimesScrollSq) return Owner().SetActive(false);
    scrollRect->SetVerticalPosition(static_cast<int>(done) % 2 == 0 ? 1 - way : way);
}

}  // namespace talvenor
