#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/values/Text.h"

namespace talvenor {

class Toggle;
class UIStoreShelf;

/// The menu's page of stores, and of the summons.
class UIStoreTab : public Component {
public:
    Ref<Toggle> togglePortal, toggleBarrack, toggleChallenger, toggleDailyDeal, toggleTournament, toggleClan;
    Ref<SceneObject> portal;
    Ref<UIStoreShelf> shelf;  // of the store that is chosen

    void OnChangedTab();
    // Open one of the tabs. UIRemote calls some of them by name.
    void TogglePortal();
    void ToggleBarrack();
    void ToggleChallenger();
    void ToggleDailyDeal();
    void ToggleTournament();
    void ToggleClan();

    void OnCreated() override;
    void OnEnabled() override;
    void OnFirstFrame() override;

private:
    std::vector<Ref<Toggle>> Tabs() const;
    void Choose(const Ref<Toggle>& tab);
    void OnSameTabClicked();

    Text open_;  // the open tab, as analytics know it
};

}  // namespace talvenor
