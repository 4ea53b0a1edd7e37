#include "battle/presentation/VFXOnRig.h"

#include "battle/presentation/ProfileDummyHero.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "model/config/ConfigEffectSkill.h"
#include "model/config/GameConfigManager.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(VFXOnRig, Extends<VFXSettings>(), MEMBERS(RigName));
DESCRIBE(VfxOnMarker, Extends<VFXSettings>(), MEMBERS(dummyName, isLocal));

Ref<SceneObject> VFXOnRig::FindRigPoint(const Transform& parent) const {
    const ProfileDummyHero* points = parent.Owner().GetInChildren<ProfileDummyHero>(true);
    return points && !RigName.empty() ? points->Owner().FindChild(RigName) : nullptr;
}

Ref<SceneObject> VFXOnRig::SpawnOn(Transform& parent, bool follows, int skinId, float duration) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    const Ref<SceneObject> point = FindRigPoint(parent);
    if (!point) return VFXSettings::SpawnOn(parent, follows, skinId, duration);
    Ref<SceneObject> effect = VFXSettings::SpawnOn(point->transform, false, skinId, duration);
    if (effect) {
        effect->transform.SetLocalPosition(Vector3(0));
        effect->transform.SetLocalRotation(kNoRotation);
    }
    return effect;
}

Ref<SceneObject> VFXOnRig::SpawnInUI(Transform& model, bool follows, int skinId) {
    const Ref<SceneObject> point = FindRigPoint(model);
    if (!point) return VFXSettings::SpawnOn(model, follows, skinId);
    Ref<SceneObject> effect = VFXSettings::SpawnOn(point->transform, false, skinId);
    if (!effect) return nullptr;
    effect->transform.SetLocalPosition(Offset);
    effect->transform.SetLocalEulerAngles(Rotation);
    return effect;
}

Ref<SceneObject> VFXOnRig::SpecialSpawn(Transform& parent, bool follows, int skinId, bool& HasRig) {
    const Ref<SceneObject> point = FindRigPoint(parent);
    Ref<SceneObject> effect = VFXSettings::SpawnOn(parent, follows && !point, skinId);
    HasRig = effect && point;
    if (HasRig) effect->SetParent(point);
    return effect;
}

std::shared_ptr<VfxOnMarker> VfxOnMarker::Of(const std::string& usage, float duration) {
    if (PlatformUtils::IsHeadless() || usage.empty()) return nullptr;
    const ConfigEffectSkillRecord* record = GameConfigManager::configEffectSkill->GetConfigByUsage(usage);
    if (!record) return nullptr;
    return std::make_shared<VfxOnMarker>(duration, record->PrefabName, record->DummyName, record->IsLocal);
}

Ref<SceneObject> VfxOnMarker::SpawnBasedOnDummy(Transform& unit) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    const ProfileDummyHero* points = unit.Owner().GetInChildren<ProfileDummyHero>(true);
    if (!points) return nullptr;
    const Ref<SceneObject> point = points->getDummyByName(dummyName);
    Ref<SceneObject> effect = Create(point->transform.Position(), isLocal ? point.Get() : nullptr, 0, -1);
    if (effect && isLocal) effect->transform.SetLocalRotation(kNoRotation);
    return effect;
}

}  // namespace talvenor
