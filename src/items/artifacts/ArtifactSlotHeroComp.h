#pragma once

#include <functional>

#include "engine/scene/SceneObject.h"
#include "model/data/ItemInstance.h"

namespace talvenor {

class Button;
class HeroTierComp;

/// A place for a hero among those who share an artifact: taken, free, or still to be opened by a star.
class ArtifactSlotHeroComp : public Component {
public:
    Ref<HeroTierComp> HerotTier;
    Ref<Button> AddTs, LockTs;
    std::function<void()> onTakenClicked;

    void SetUpAvailableSlot(bool isAvailable);
    /// Null leaves the place as it is.
    void SetUpData(const ItemRef& heroInstance);

    /// A hero who is only looked at, in any dialog about artifacts.
    static void Show(HeroTierComp& tile, const ItemRef& hero);
};

}  // namespace talvenor
