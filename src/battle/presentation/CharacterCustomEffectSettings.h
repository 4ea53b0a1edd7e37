#pragma once

#include <memory>
#include <string>
#include <vector>

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

class EffectBehaviour;

/// An effect on a part of a unit's model.
class VfxChangeInfo {
public:
    std::string path;  // of the part below the unit; the unit itself when it is empty
    VFXSettings vfxSettings;
    bool isUseSeperateUpdate = false;  // follows the part instead of hanging on it
    bool isMultipleInstance = false;   // a new one leaves those before it; otherwise it takes their place

    /// Answers the effect, or nothing without a display.
    Ref<EffectBehaviour> InitChange(Transform& unit);
    bool IsCompleted() const;
    void ForceStop();

private:
    Ref<EffectBehaviour> effectBehaviour_;  // the newest
    bool isCompleted_ = false;
};

/// Changes to a unit's own model while a skill is in progress.
class CharacterCustomEffectSettings {
public:
    std::vector<VfxChangeInfo> vfxChanges;

    void InitChange(Transform& unit);
    void ForceStopAll();
};

}  // namespace talvenor
