#pragma once

#include "engine/scene/Component.h"
#include "model/heroes/SummonTypes.h"

namespace talvenor {

class Label;

/// A button that summons one hero or ten, with its price. It uses scrolls if there are enough, else gems.
class SummonButton : public Component {
public:
    SummonHeroType summonType{};
    Ref<Label> txtSummon;
    Ref<SceneObject> noti;  // shown when the player has enough scrolls

    /// Returns the summon that a tap pays for: with scrolls as soon as there are enough, else with gems.
    SummonHeroType Kind() const;
    void Refresh();
    void OnClicked();
};

}  // namespace talvenor
