#pragma once

#include "engine/scene/SceneObject.h"

namespace talvenor {

class HeroTierComp;

/// A hero's level, and its health, damage and defence as ConfigHero lists them. Each row has its number in
/// the label "Text".
class UIInfoTab : public Component {
public:
    Ref<SceneObject> lvl, health, damage, defense;

    void UpdateInfo(const HeroTierComp& hero);
};

}  // namespace talvenor
