#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class IEntity;
class SceneObject;
class Transform;

/// Describes a visual effect, and remembers what it has spawned, so that this can be removed early. A battle
/// without a display shows nothing.
class VFXSettings {
public:
    std::string VfxName;  // of the template in the pool "QEV"
    Vector3 Scale{1}, Rotation{0}, Offset{0};
    float Duration = 1;
    bool IsDirection = false;  // faces the given direction, or the way its unit faces

    virtual ~VFXSettings() = default;
    /// Shows the effect on a unit: as part of it, or with `follows` as an object of its own that moves with
    /// the unit. A duration above 0 replaces the designer's.
    virtual Ref<SceneObject> SpawnOn(Transform& parent, bool follows = false, int skinId = 0,
                                     float duration = -1);
    /// Shows the effect at a point, whose height is ignored.
    Ref<SceneObject> SpawnAt(Vector3 position, int skinId = 0);
    Ref<SceneObject> SpawnAt(Vector3 position, Vector3 direction);
    /// Lays a ray or a chain between two points. This only changes its position, rotation and scale, which
    /// replays record.
    static void Stretch(const Ref<SceneObject>& line, Vector3 from, Vector3 to);
    void RemoveAll();
    /// Removes only what was spawned on this unit.
    void RemoveFrom(const Transform& parent);

    /// Returns the name of the template. Skins have templates of their own, whose names are longer.
    virtual const std::string& GetVFx() const { return VfxName; }

protected:
    Ref<SceneObject> Create(Vector3 position, SceneObject* parent, int skinId, float duration);
    std::vector<Ref<SceneObject>> spawned_;
};

/// SpawnOn shows an effect on a unit, and SpawnAt at a place, as the functions of VFXSettings do. They do
/// nothing if there is no effect, because designers can leave it out, or no unit.
Ref<SceneObject> SpawnOn(const std::shared_ptr<VFXSettings>& effect, const Ref<IEntity>& unit,
                         bool follows = false, int skinId = 0, float duration = -1);
Ref<SceneObject> SpawnAt(const std::shared_ptr<VFXSettings>& effect, Vector3 place, int skinId = 0);
Ref<SceneObject> SpawnAt(const std::shared_ptr<VFXSettings>& effect, Vector3 place, Vector3 direction);

/// Removes everything that these effects have spawned. Each may be null, because designers can leave it out.
template <class... Effect>
void TurnOff(const Effect&... effects) {
    ((effects ? effects->RemoveAll() : void()), ...);
}

/// An effect that looks different during Halloween, but not in a dungeon.
class VFxSettingBasedOnEvent : public VFXSettings {
public:
    std::string VfxInHalloween;
    const std::string& GetVFx() const override;
};

}  // namespace talvenor
