#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class HeroTierComp;

/// A hero in four numbers: its level, and the health, damage and defence that it begins with. Each row has
/// its number in the label "Text".
class UIInfoTab : public Component {
public:
    Ref<SceneObject> lvl, health, damage, defense;

    void UpdateInfo(const HeroTierComp& hero);
};

}  // namespace talvenor
