#include "shop/UIStoreTab.h"

#include <algorithm>

#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/describe/Describe.h"
#include "engine/text/Strings.h"
#include "engine/ui/Toggle.h"
#include "platform/GameAnalytic.h"
#include "shop/UIStoreShelf.h"
#include "ui/menu/FeatureUnlockComponent.h"

namespace talvenor {

DESCRIBE(UIStoreTab,
         MEMBERS(togglePortal, toggleBarrack, toggleChallenger, toggleDailyDeal, toggleTournament, toggleClan,
                 portal, shelf), Operation<&Self::OnChangedTab>(), Operation<&Self::TogglePortal>(),
         Operation<&Self::ToggleBarrack>(), Operation<&Self::ToggleChallenger>(),
         Operation<&Self::ToggleDailyDeal>(), Operation<&Self::ToggleTournament>(),
         Operation<&Self::ToggleClan>());

/// Returns the tabs from left to right.
std::vector<Ref<Toggle>> UIStoreTab::Tabs() const {
    return {togglePortal, toggleBarrack, toggleChallenger, toggleDailyDeal, toggleTournament, toggleClan};
}

void UIStoreTab::OnCreated() {
    Messages::Listen<&UIStoreTab::OnSameTabClicked>(MessageType::OnSameTabClicked, this);
}

/// Opens the first store each time that the player comes to the page. The first time, this waits for the
/// first frame, because all pages of the menu are active for a moment while it is built.
void UIStoreTab::OnEnabled() {
    if (!open_.empty()) TogglePortal();
}
void UIStoreTab::OnFirstFrame() {
    if (open_.empty()) TogglePortal();
}

void UIStoreTab::OnChangedTab() {
    const std::pair<Ref<Toggle>, StoreType> kStores[] = {{toggleBarrack, StoreType::BARRACK},
                                                         {toggleChallenger, StoreType::CHALLENGER},
                                                         {toggleDailyDeal, StoreType::DAILY_DEAL},
                                                         {toggleTournament, StoreType::TOURNAMENT},
                                                         {toggleClan, StoreType::CLAN}};
    const auto* store = std::ranges::find_if(kStores, [](const auto& entry) { return entry.first->IsOn(); });
    const bool isStore = store != std::end(kStores);
    portal->SetActive(!isStore);
    shelf->Owner().SetActive(isStore);
    if (isStore) shelf->Show(store->second);
    const Text name = isStore ? ToLower(ReplaceAll(ToString(store->second), "_", "")) : "portal";
    if (std::exchange(open_, name) != name) GameAnalytic::StoreOpen(name);
}

/// Reports the store to analytics even if it was the last one open.
void UIStoreTab::Choose(const Ref<Toggle>& tab) {
    if (tab->IsOn()) return GameAnalytic::StoreOpen(open_);
    tab->SetOn(true);
}
void UIStoreTab::TogglePortal() { Choose(togglePortal); }
void UIStoreTab::ToggleBarrack() { Choose(toggleBarrack); }
void UIStoreTab::ToggleChallenger() { Choose(toggleChallenger); }
void UIStoreTab::ToggleDailyDeal() { Choose(toggleDailyDeal); }
void UIStoreTab::ToggleTournament() { Choose(toggleTournament); }
void UIStoreTab::ToggleClan() { Choose(toggleClan); }

/// Opens the next unlocked store, because the player has tapped the page's button again.
void UIStoreTab::OnSameTabClicked() {
    if (!IsEnabledAndShown()) return;
    const std::vector<Ref<Toggle>> tabs = Tabs();
    const auto isLocked = [](const Ref<Toggle>& tab) {
        const auto* feature = tab->Owner().GetInChildren<FeatureUnlockComponent>(true);
        return feature && !feature->IsUnlocked();
    };
    auto next = std::ranges::find_if(tabs, [](const auto& tab) { return tab->IsOn(); });
    while (next != tabs.end() && ++next != tabs.end() && isLocked(*next)) continue;
    Choose(next == tabs.end() ? togglePortal : *next);
}

}  // namespace talvenor
