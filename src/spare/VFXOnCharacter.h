#pragma once

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

/// An effect on the head or a hand, which it follows.
class VFXOnCharacter : public VFXSettings {
public:
    enum DummyRig { Head = 1, LeftHand, RightHand };
    DummyRig dummy = Head;

    VFXOnCharacter(std::string_view name, float duration, DummyRig dummy) : dummy(dummy) {
        VfxName = name;
        Duration = duration;
    }
    /// Returns the effect, or null if it can't be shown.
    Ref<SceneObject> SpawnBasedOnDummy(Transform& unit);
};

}  // namespace talvenor
