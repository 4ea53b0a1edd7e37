#include "ui/menu/MainTabsController.h"

#include <string>

#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Templates.h"
#include "engine/time/Clock.h"
#include "engine/time/Tween.h"
#include "engine/ui/Box.h"
#include "engine/ui/Graphic.h"
#include "modes/ModeSignals.h"
#include "ui/menu/MenuSlideButtonController.h"
#include "ui/reddot/UINotificationManager.h"

namespace talvenor {

DESCRIBE(MainTabsController, MEMBERS(slideButtonController, top, defaultTabIndex),
         Operation<&Self::OnChangeTabClick>());

namespace {

constexpr float kSettleSeconds = 1, kPageFadeSeconds = 0.1f, kTopFadeSeconds = 0.3f;
constexpr std::array kHidesTop{true, true, false, false, true};

/// Fades a page or the bar in. Uses unscaled time, because a battle may leave the clock at another speed.
Tween Show(const Ref<SceneObject>& object, float seconds) {
    const Ref<GroupAlpha> group = &object->GetOrAdd<GroupAlpha>();
    object->SetActive(true);
    Tween::StopAll(group);
    return Tween::FadeTo(group, 1, seconds).Unscaled();
}

void Hide(const Ref<SceneObject>& object, float seconds) {
    const Ref<GroupAlpha> group = &object->GetOrAdd<GroupAlpha>();
    Tween::StopAll(group);
    Tween::FadeTo(group, 0, seconds).Unscaled().OnComplete([object] { object->SetActive(false); });
}

}  // namespace

void MainTabsController::OnCreated() {
    instance = this;
    currentTabIndex = chosenTab_ = defaultTabIndex;
    const float above = top->Owner().Get<Box>()->Height(),
                below = slideButtonController->Owner().Get<Box>()->Height();
    for (int i = 0; i < static_cast<int>(kPages.size()); ++i) {
        const auto design = Resources::Load<SceneObject>(std::string("Dialogs/UI") + kPages[i]);
        pages_[i] = design ? SceneObject::Copy(design, &Owner()) : SceneObject::Create(kPages[i], &Owner());
        pages_[i]->name = kPages[i];
        pages_[i]->SetSiblingIndex(i);  // below the bar and the buttons
        pages_[i]->GetOrAdd<Box>().Stretch(0, below, 0, kHidesTop[i] ? 0 : above);
        const bool isFirst = i == defaultTabIndex;
        pages_[i]->GetOrAdd<GroupAlpha>().alpha = isFirst;
        pages_[i]->SetActive(isFirst);
    }
    UINotificationManager::AddChildsNotiComponent(&Owner());
    Messages::Listen<&MainTabsController::OnOpenCloseTowerTab>(MessageType::OnOpenCloseTowerTab, this);
}

Ref<SceneObject> MainTabsController::ButtonOf(int index) const {
    return &slideButtonController->buttons.at(index)->Owner();
}

void MainTabsController::OnFirstFrame() { pages_[Tab::Heroes]->Call("OnHeroesTabClick"); }

void MainTabsController::OnFrame() {
    if (timeSinceInit_ < kSettleSeconds) timeSinceInit_ += Clock::UnscaledFrameTime();
}

void MainTabsController::ActiveTab(int index, bool active) {
    pages_.at(index)->SetActive(active && index == chosenTab_);
}

bool MainTabsController::CanChangeTab() {
    return timeSinceInit_ >= kSettleSeconds && !IsChanging();
}

void MainTabsController::ChangeTab(int tabIdx) {
    if (timeSinceInit_ < kSettleSeconds || tabIdx < 0 || tabIdx >= static_cast<int>(kPages.size())) return;
    if (tabIdx == currentTabIndex) return Messages::Send(MessageType::OnSameTabClicked);
    if (IsChanging()) return;
    chosenTab_ = tabIdx;
    for (const Ref<SceneObject>& page : pages_)
        if (page->IsActive()) Hide(page, kPageFadeSeconds);
    slideButtonController->OnChangeTab(tabIdx);
    Show(pages_[tabIdx], kPageFadeSeconds).OnComplete([this] { currentTabIndex = chosenTab_; });
    ShowTop(!kHidesTop[tabIdx]);
}

void MainTabsController::ShowTop(bool shown) {
    if (shown)
        Show(&top->Owner(), kTopFadeSeconds);
    else
        Hide(&top->Owner(), kTopFadeSeconds);
}

void MainTabsController::OnOpenCloseTowerTab(bool isOpen) { ShowTop(!isOpen); }

}  // namespace talvenor
