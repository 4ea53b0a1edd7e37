#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

/// Changes to a unit's own model while a skill is in progress: effects on its parts.
class CharacterCustomEffectSettings {
public:
    struct Change {
        std::string path;  // of the part below the unit; the unit itself when it is empty
        VFXSettings vfxSettings;
    };
    std::vector<Change> listVfxChange;

    void InitChange(Transform& unit);
    void ForceStopAll();
};

}  // namespace talvenor
