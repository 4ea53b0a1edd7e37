#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class Toggle;

/// The menu's page of heroes: whom the player has, and what goes well together.
class UIHeroesTab : public Component {
public:
    Ref<Toggle> toggleHeroes, toggleSynergies;
    Ref<SceneObject> heroes, synergies;

    void OnChangedTab();
    void OnFirstFrame() override;
};

}  // namespace talvenor
