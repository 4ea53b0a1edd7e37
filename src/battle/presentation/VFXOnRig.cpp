#include "battle/presentation/VFXOnRig.h"

#include "battle/presentation/ProfileDummyHero.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(VFXOnRig, Extends<VFXSettings>(), Member<&VFXOnRig::RigName>());
DESCRIBE(VfxOnMarker, Extends<VFXSettings>(), Member<&VfxOnMarker::dummyName>(),
         Member<&VfxOnMarker::isLocal>());

namespace {
Ref<SceneObject> PointOf(Transform& unit, std::string_view name) {
    const ProfileDummyHero* points = unit.Owner().GetInChildren<ProfileDummyHero>(true);
    return points && !name.empty() ? points->Owner().FindChild(name) : nullptr;
}
}  // namespace

Ref<SceneObject> VFXOnRig::SpawnOn(Transform& parent, bool follows, int skinId, float duration) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Ref<SceneObject> point = PointOf(parent, RigName);
    if (!point) return VFXSettings::SpawnOn(parent, follows, skinId, duration);
    Ref<SceneObject> effect = VFXSettings::SpawnOn(point->transform, false, skinId, duration);
    if (effect) {
        effect->transform.SetLocalPosition(Vector3(0));
        effect->transform.SetLocalRotation(kNoRotation);
    }
    return effect;
}

Ref<SceneObject> VfxOnMarker::SpawnBasedOnDummy(Transform& unit) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    Ref<SceneObject> point = PointOf(unit, dummyName);
    if (!point) return nullptr;
    Ref<SceneObject> effect = Create(point->transform.Position(), isLocal ? point.Get() : nullptr, 0, -1);
    if (effect && isLocal) effect->transform.SetLocalRotation(kNoRotation);
    return effect;
}

}  // namespace talvenor
