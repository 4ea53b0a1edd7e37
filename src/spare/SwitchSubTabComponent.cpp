/*
 * Each tap moves on to the toggle after the one that is on, in a ring.
 */
#include "spare/SwitchSubTabComponent.h"

#include <algorithm>

#include "engine/describe/Describe.h"
#include "engine/ui/Toggle.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor {

DESCRIBE(SwitchSubTabComponent, Member<&Self::subTab>().Outside(), MEMBERS(tabIdx),
         Operation<&Self::OnClick>());

void SwitchSubTabComponent::OnClick() {
    const Ref<MainTabsController> mainTabs = MainTabsController::instance;
    if (!mainTabs || mainTabs->currentTabIndex != tabIdx || subTab.empty()) return;
    // If no toggle is on, `next` stays at the end and the first tab opens. The same happens after
    // the last tab, which closes the ring.
    const auto on = std::ranges::find_if(subTab, [](const Ref<Toggle>& tab) { return tab->IsOn(); });
    const auto next = on == subTab.end() ? on : std::next(on);
    (next == subTab.end() ? subTab.front() : *next)->SetOn(true);
}

}  // namespace talvenor
