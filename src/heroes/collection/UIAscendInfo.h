#pragma once

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class HeroStatsUpComp;
class HeroTierInfoComp;

/// What a hero's next ascension would bring.
class UIAscendInfo : public Component {
public:
    Ref<HeroTierInfoComp> currentTierInfo, nextTierInfo;
    Ref<HeroStatsUpComp> power, max_level, hp, attack, defense;

    void LoadInfo(const ItemRef& hero);
    void OnExitClick() { Owner().SetActive(false); }
};

}  // namespace talvenor
