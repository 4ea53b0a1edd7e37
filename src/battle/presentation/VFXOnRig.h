#pragma once

#include <memory>
#include <string>

#include "battle/presentation/VFXSettings.h"

namespace talvenor {

/// An effect on a named point of a unit's model, such as the trail of a weapon. There, it is a part of the
/// model even with `follows`.
class VFXOnRig : public VFXSettings {
public:
    std::string RigName;

    VFXOnRig() = default;
    VFXOnRig(std::string_view name, float duration, std::string_view rig) : RigName(rig) {
        VfxName = name;
        Duration = duration;
    }
    Ref<SceneObject> SpawnOn(Transform& parent, bool follows = false, int skinId = 0,
                             float duration = -1) override;
    /// Shows the effect with the designer's offset from the point.
    Ref<SceneObject> SpawnInUI(Transform& model, bool follows = false, int skinId = 0);
    /// Places the effect as if the model had no such point, and then attaches it to the point.
    Ref<SceneObject> SpecialSpawn(Transform& parent, bool follows, int skinId, bool& HasRig);

private:
    Ref<SceneObject> FindRigPoint(const Transform& parent) const;  // empty if the model has no such point
};

/// An effect on a named point of a unit's model. Most come from the table of skill effects.
class VfxOnMarker : public VFXSettings {
public:
    std::string dummyName;
    bool isLocal = false;  // part of the model, and turned with it

    VfxOnMarker() = default;
    VfxOnMarker(float duration, std::string_view name, std::string_view dummy, bool isLocal)
        : dummyName(dummy), isLocal(isLocal) {
        VfxName = name;
        Duration = duration;
    }
    /// Makes the effect that the table lists for a usage. Returns null without a display, or if there is
    /// none.
    static std::shared_ptr<VfxOnMarker> Of(const std::string& usage, float duration = 100);
    /// Shows the effect at its point, or on the model itself if it has no such point.
    Ref<SceneObject> SpawnBasedOnDummy(Transform& unit);
};

}  // namespace talvenor
