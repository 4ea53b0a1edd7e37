#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Toggle;
enum class GameMode : int;

/// The menu's page of heroes: the player's heroes, their synergies, and saved teams.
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
