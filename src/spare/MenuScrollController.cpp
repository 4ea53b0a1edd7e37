#include "spare/MenuScrollController.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/ScrollView.h"
#include "platform/GameAnalytic.h"
#include "ui/menu/MenuSlideButtonController.h"

namespace talvenor {

DESCRIBE(MenuScrollController,
         MEMBERS(slideButtonController, tabs, mainScroll, top, defaultTabIndex, centerTabIndex,
                 useCullingTabs, disableSwitch, distanceToChangeTab, changeTabTime),
         Operation<&Self::OnChangeTabClick>());

static constexpr int kStore = 0;  // the only page without room for the player's bar

static void OpenedShop(const char* button) { GameAnalytic::OpenShop(button); }

void MenuScrollController::OnFirstFrame() {
    Box& content = *mainScroll->Content();
    const float width = mainScroll->Owner().Get<Box>()->Width();
    content.SetWidth(width * static_cast<float>(tabs.Count()));
    for (int i = 0; i < tabs.Count(); ++i) {
        tabs[i]->SetWidth(width);
        tabs[i]->SetAnchoredPosition({static_cast<float>(i - centerTabIndex) * width, 0});
        tabs[i]->Owner().SetActive(true);
    }
    ChangeTab(defaultTabIndex);
}

void MenuScrollController::ChangeTab(int tabIdx) {
    const Ref<SceneObject> content = &mainScroll->Content()->Owner();
    mainScroll->SetVelocity({0, 0});
    Tween::StopAll(content);
    Tween::MoveLocallyTo(content, Axis::X,
                         tabs[tabIdx]->Width() * static_cast<float>(centerTabIndex - tabIdx), changeTabTime)
        .Unscaled()
        .OnComplete([this, tabIdx] { changeTabCallback(tabIdx); });
    slideButtonController->OnChangeTab(tabIdx);
    currentTabIndex = tabIdx;
    if (!top) return;
    Tween::StopAll(top);
    if (tabIdx != kStore) top->Owner().SetActive(true);
    Tween::FadeTo(top, tabIdx != kStore, 0.3f).Unscaled().OnComplete([bar = top] {
        bar->Owner().SetActive(bar->alpha > 0);
    });
}

void MenuScrollController::OnChangeTabClick(int tabIndex) {
    ChangeTab(std::clamp(tabIndex, 0, tabs.Count() - 1));
    if (tabIndex == kStore) OpenedShop("iconShop");
}

void MenuScrollController::DisableScroll(bool disable) { mainScroll->SetEnabled(!disable); }

void MenuScrollController::OnBeginDrag(const PointerEvent&) {
    beginDragPos_ = mainScroll->Content()->AnchoredPosition().x;
    timeFlag_ = Clock::UnscaledTime();
}

void MenuScrollController::OnEndDrag(const PointerEvent&) {
    if (disableSwitch) return;
    const float way = mainScroll->Content()->AnchoredPosition().x - beginDragPos_;
    const float speed = std::abs(way) / std::min(Clock::UnscaledTime() - timeFlag_, 1.0);
    int target = currentTabIndex;
    if (speed > distanceToChangeTab) target = std::clamp(target + (way < 0 ? 1 : -1), 0, tabs.Count() - 1);
    ChangeTab(target);
    if (target == kStore) OpenedShop("scrollUI");
}

void MenuScrollController::OnFrame() {
    if (!useCullingTabs) return;
    const float width = tabs[0]->Width();
    const float seen =
        static_cast<float>(centerTabIndex) - mainScroll->Content()->AnchoredPosition().x / width;
    for (int i = 0; i < tabs.Count(); ++i)
        tabs[i]->Owner().GetOrAdd<Canvas>().SetEnabled(std::abs(static_cast<float>(i) - seen) < 1.5f);
}

}  // namespace talvenor
