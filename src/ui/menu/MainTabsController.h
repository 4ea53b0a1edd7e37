#pragma once

#include <array>

#include "engine/scene/SceneObject.h"

namespace talvenor {

class GroupAlpha;
class MenuSlideButtonController;

/// Shows one of the menu's five pages. Each is a screen of its own, made like a dialog: the component
/// UIStoreTab with content/handmade/Dialogs/UIStoreTab.json, and so on. It gets the room above the buttons,
/// and below the player's bar if that is shown.
class MainTabsController : public Component {
public:
    /// The pages, and their buttons, from left to right.
    struct Tab {
        static constexpr int Store = 0, Fortress = 1, Battle = 2, Heroes = 3, Social = 4;
    };
    static constexpr std::array kPages{"StoreTab", "FortressTab", "BattleTab", "HeroesTab", "SocialTab"};

    static inline Ref<MainTabsController> instance;

    Ref<MenuSlideButtonController> slideButtonController;
    Ref<GroupAlpha> top;  // the player's bar; some pages have no room for it
    int defaultTabIndex = Tab::Battle;
    int currentTabIndex = Tab::Battle;  // still the previous page while a new one is fading in

    /// Changes to a page if CanChangeTab(). A page that is already shown moves on to its next tab, if any.
    void OnChangeTabClick(int tabIndex) { ChangeTab(tabIndex); }
    /// Returns true while one page is fading out and another one in.
    bool IsChanging() const { return chosenTab_ != currentTabIndex; }
    /// Returns true if a tap on another page's button would change the page now.
    bool CanChangeTab();

    /// Hides a page without leaving it, and shows it again, for screens that cover the menu. A page that the
    /// player has left stays hidden, or else it would take the current page's touches.
    void ActiveTab(int index, bool active);
    void SetCurrentTab(bool active) { ActiveTab(currentTabIndex, active); }
    /// Returns the component of a page; empty if it has another class.
    template <class Page>
    Ref<Page> Get(int index) const {
        return pages_[index]->Get<Page>();
    }
    Ref<SceneObject> PageAt(int index) const { return pages_.at(index); }
    /// Returns the button that leads to a page.
    Ref<SceneObject> ButtonOf(int index) const;

    void OnCreated() override;
    void OnFirstFrame() override;
    void OnFrame() override;

private:
    void ChangeTab(int tabIdx);
    void ShowTop(bool shown);
    void OnOpenCloseTowerTab(bool isOpen);

    std::array<Ref<SceneObject>, kPages.size()> pages_;
    int chosenTab_ = Tab::Battle;  // the page that is shown, or is fading in
    float timeSinceInit_ = 0;
};

}  // namespace talvenor
