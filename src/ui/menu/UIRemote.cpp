#include "ui/menu/UIRemote.h"

#include <algorithm>
#include <map>

#include "engine/time/After.h"
#include "ui/UIDialogManager.h"
#include "ui/UIManager.h"
#include "ui/menu/MainTabsController.h"

namespace talvenor {
namespace {

using Tab = MainTabsController::Tab;
using enum UIDirection;

struct {
    UIDirection direction;
    int page;
} constexpr kPages[] = {{TAB_STORE, Tab::Store},
                        {TAB_FORTRESS, Tab::Fortress},
                        {TAB_CAMPAIGN, Tab::Battle},
                        {TAB_HEROES, Tab::Heroes},
                        {TAB_SOCIAL, Tab::Social}};

/// Places that a page of the menu opens itself, by calling its `operation`. `subTab` is the tab to choose
/// before that.
struct {
    UIDirection direction;
    int page;
    const char* operation;
    int subTab = -1;
} constexpr kOnPages[] = {{PORTAL_STORE, Tab::Store, "TogglePortal"},
                          {DAILY_DEAL, Tab::Store, "ToggleDailyDeal"},
                          {SHOP_CHALLENGER, Tab::Store, "ToggleChallenger"},
                          {BARRACK_STORE, Tab::Store, "ToggleBarrack"},
                          {TOWER_OF_MADNESS, Tab::Fortress, "OnShowTowerUI"},
                          {CLAN, Tab::Social, "ToggleClan"},
                          {CHAT, Tab::Social, "ToggleChat"},
                          {TAB_FRIEND, Tab::Social, "ToggleFriend", 1},
                          {TAB_CLAN, Tab::Social, "ToggleClan", 0}};

struct {
    UIDirection direction;
    UIDialogName dialog;
} constexpr kDialogs[] = {{ARENA, UIDialogName::PopupArena},
                          {BOUNTY_HUNTER, UIDialogName::PopupBountyHunter},
                          {CHALLENGER, UIDialogName::PopupDungeon},
                          {POPUP_RESONATE, UIDialogName::PopupResonate},
                          {POPUP_COMMUNITY, UIDialogName::PopupCommunity},
                          {POPUP_DUNGEON, UIDialogName::PopupDungeon},
                          {EVENT_LUNAR_BOSS, UIDialogName::PopupEventLunarBoss},
                          {EVENT_LOST_TREASURE, UIDialogName::PopupEventLostTreasure},
                          {EVENT_WORLD_BOSS, UIDialogName::PopupEventWorldBossInfo},
                          {EVENT_SKIN_OFFER, UIDialogName::PopupSkinOffer}};

template <class Table>
auto Find(const Table& table, UIDirection direction) {
    const auto found =
        std::ranges::find_if(table, [&](const auto& row) { return row.direction == direction; });
    return found == std::end(table) ? nullptr : &*found;
}

std::map<UIDirection, std::function<void(UIDirection)>>& Ways() {
    static auto& ways = *new std::map<UIDirection, std::function<void(UIDirection)>>;
    return ways;
}

/// Changes to a page, and shows it again if a screen has hidden it. Does nothing while the menu can't change
/// pages.
void ShowPage(int page) {
    const Ref<MainTabsController> tabs = MainTabsController::instance;
    if (!tabs || !tabs->CanChangeTab()) return;
    if (tabs->currentTabIndex != page) tabs->OnChangeTabClick(page);  // or else its own tab would change
    tabs->ActiveTab(page, true);
}

void CallPage(int page, const char* operation, int subTab) {
    if (!MainTabsController::instance) return;
    SceneObject& asked = *MainTabsController::instance->PageAt(page);
    if (subTab >= 0) asked.Call("OnChangeSubTabClicked", subTab);
    asked.Call(operation);
    asked.Call(operation, 0);  // for operations that ask whether the player comes from a team set-up
}

void GoTo(UIDirection direction) {
    if (const auto way = Ways().find(direction); way != Ways().end()) return way->second(direction);
    if (const auto* page = Find(kPages, direction)) return ShowPage(page->page);
    if (const auto* asked = Find(kOnPages, direction))
        return CallPage(asked->page, asked->operation, asked->subTab);
    if (const auto* found = Find(kDialogs, direction)) OpenDialog(found->dialog);
}

/// Takes one step after the other, with a pause before each.
void Follow(const std::vector<UIDirection>& actions) {
    constexpr float kPause = 0.1f;  // seconds
    float at = 0;
    for (UIDirection action : actions) AfterUnscaled(at += kPause, [action] { GoTo(action); });
}

}  // namespace

UIRemote::Way::Way(std::initializer_list<UIDirection> places, std::function<void(UIDirection)> go) {
    for (UIDirection place : places) Ways()[place] = go;
}

void UIRemote::Show(const std::vector<UIDirection>& actions) {
    UIDialogManager::Instance().HideAllActiveDialogs();
    Follow(actions);
}

void UIRemote::SwitchTab(std::vector<UIDirection> actions) {
    std::erase_if(actions, [](UIDirection action) { return !Find(kPages, action); });
    Follow(actions);
}

}  // namespace talvenor
