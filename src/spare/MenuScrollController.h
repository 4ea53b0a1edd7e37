#pragma once

#include "engine/core/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/TouchHandlers.h"
#include "engine/values/List.h"

namespace talvenor {

class Box;
class GroupAlpha;
class MenuSlideButtonController;
class ScrollView;

/// The menu's pages side by side, to be swiped: for scenes that want this in place of MainTabsController. It
/// lies on the scroll view of the pages.
class MenuScrollController : public Component, public DragHandler {
public:
    Ref<MenuSlideButtonController> slideButtonController;
    List<Ref<Box>> tabs = kEmpty;
    Ref<ScrollView> mainScroll;
    Ref<GroupAlpha> top;
    int defaultTabIndex = 2, centerTabIndex = 2;  // the first page shown, and the one that needs no move
    bool useCullingTabs = false;                  // pages beyond the next one aren't drawn
    bool disableSwitch = false;                   // pages stay where a swipe leaves them
    float distanceToChangeTab = 100;              // how far or fast a swipe has to go to turn the page
    float changeTabTime = 0.2f;
    int currentTabIndex = 2;
    Event<void(int)> changeTabCallback;  // raised when the page has arrived

    void OnChangeTabClick(int tabIndex);
    void DisableScroll(bool disable);

    void OnBeginDrag(const PointerEvent&) override;
    void OnDrag(const PointerEvent&) override {}
    void OnEndDrag(const PointerEvent&) override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ChangeTab(int tabIdx);

    float beginDragPos_ = 0;
    double timeFlag_ = 0;
};

}  // namespace talvenor
