#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Toggle;
enum class GameMode : int;

/// The menu's page of heroes: whom the player has, what goes well together, and the teams that are
/// kept for later.
class UIHeroesTab : public Component {
public:
    Ref<Toggle> toggleHeroes, toggleSynergies, toggleFormations;
    Ref<SceneObject> heroes, synergies, formations;

    void OnChangedTab();

    void OnCreated() override;

private:
    void OnMoveToHeroesTab();
    void OnMoveToFormationTab();
    void OnClosePopupSetupTeam(GameMode mode);
};

}  // namespace talvenor
