#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class CooldownComp;
class HeroTierComp;

/// One slot of the resonance: locked, ready for a hero, resting after one, or with a hero in it.
class ResonateSlot : public Component {
public:
    Ref<SceneObject> lock, emptyGO, heroHolder;
    Ref<CooldownComp> countdown;  // counts down while the slot rests

    std::function<void()> onPress;

    void ShowLocked() { Show(lock); }
    void ShowReady() { Show(emptyGO); }
    /// Shows how long the slot still rests. `rested` is called when the time has passed.
    void ShowCooldown(DateTime until, std::function<void()> rested);
    void ShowHero(const ItemRef& hero);
    /// Returns the tile of the hero in the slot, or an empty reference.
    Ref<HeroTierComp> Hero() const;

    void OnClicked();

private:
    void Show(const Ref<SceneObject>& look);
};

}  // namespace talvenor
