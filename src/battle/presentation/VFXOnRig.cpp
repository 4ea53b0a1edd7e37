#include "battle/presentation/VFXOnRig.h"

#include "battle/board/ChessPrefabTransformInformation.h"
#include "battle/presentation/ProfileDummyHero.h"
#include "config/ConfigEffectSkill.h"
#include "config/GameConfigManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(VFXOnRig, Extends<VFXSettings>(), Member<&VFXOnRig::RigName>());
DESCRIBE(VfxOnMarker, Extends<VFXSettings>(), Member<&VfxOnMarker::dummyName>(),
         Member<&VfxOnMarker::isLocal>());

Ref<SceneObject> VFXOnRig::SpawnOn(Transform& parent, bool follows, int skinId, float duration) {
    if (PlatformUtils::IsHeadless()) return nullptr;
    const ProfileDummyHero* points = parent.Owner().GetInChildren<ProfileDummyHero>(true);
    Ref<SceneObject> point = points && !RigName.empty() ? points->Owner().FindChild(RigName) : nullptr;
    if (!point) return VFXSettings::SpawnOn(parent, follows, skinId, duration);
    Ref<SceneObject> effect = VFXSettings::SpawnOn(point->transform, false, skinId, duration);
    if (effect) {
        effect->transform.SetLocalPosition(Vector3(0));
        effect->transform.SetLocalRotation(kNoRotation);
    }
    return effect;
}

Ref<SceneObject> VFXOnCharacter::SpawnBasedOnDummy(Transform& unit) {
    const auto* model = unit.Owner().GetInChildren<ChessPrefabTransformInformation>(true);
    if (!model) return nullptr;
    const Ref<SceneObject>& point = dummy == Head       ? model->Head
                                    : dummy == LeftHand ? model->LeftHand
                                                        : model->RightHand;
    return point ? SpawnOn(point->transform, true) : nullptr;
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
