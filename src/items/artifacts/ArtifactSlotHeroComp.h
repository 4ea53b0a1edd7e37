#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class Button;
class HeroTierComp;

/// A place for one of the heroes who share an artifact. It is taken, free, or locked until the artifact has
/// more stars.
class ArtifactSlotHeroComp : public Component {
public:
    Ref<HeroTierComp> HerotTier;
    Ref<Button> AddTs, LockTs;
    std::function<void()> onTakenClicked;

    void SetUpAvailableSlot(bool isAvailable);
    /// Shows the hero that has this place. Null only hides the last hero.
    void SetUpData(const ItemRef& heroInstance);

    /// Shows a hero on a tile that does nothing when tapped.
    static void Show(HeroTierComp& tile, const ItemRef& hero);
};

}  // namespace talvenor
