#pragma once

#include <vector>

#include "battle/presentation/VFXSettings.h"
#include "engine/scene/Component.h"
#include "model/heroes/ERace.h"

namespace talvenor {

class BaseCharacter;

/// Shows an effect where a unit has died, by its race.
class VFXDeathSystem : public Component {
public:
    struct VFXDeath {
        ERace _Classes;
        VFXSettings _VFX;
    };
    std::vector<VFXDeath> _Vfxs;  // the first one that fits the unit is shown

    VFXDeathSystem();
    void Show(const BaseCharacter& unit);

    void OnCreated() override;

private:
    void Death(const Ref<SceneObject>& unit);
    void ClearAll();
};

}  // namespace talvenor
