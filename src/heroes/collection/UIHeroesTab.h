#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Toggle;
enum class GameMode : int;

/// The menu's page of heroes: the player's heroes, what goes well together, and saved teams.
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
