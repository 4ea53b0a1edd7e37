#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class HeroTierComp;

/// A hero in four numbers: its level, and what it begins with. Each row has its number in the label "Text".
class UIInfoTab : public Component {
public:
    Ref<SceneObject> lvl, health, damage, defense;

    void UpdateInfo(const HeroTierComp& hero);
};

}  // namespace talvenor
