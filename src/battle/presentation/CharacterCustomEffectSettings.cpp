#include "battle/presentation/CharacterCustomEffectSettings.h"

#include "battle/presentation/EffectBehaviour.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

Ref<EffectBehaviour> VfxChangeInfo::InitChange(Transform& unit) {
    isCompleted_ = false;
    const Ref<SceneObject> part = unit.Owner().FindChild(path);
    if (!part || PlatformUtils::IsHeadless()) return nullptr;
    if (!isMultipleInstance) vfxSettings.RemoveAll();
    const Ref<SceneObject> effect = vfxSettings.SpawnOn(part->transform, isUseSeperateUpdate);
    if (!effect) LogError("vfxSettings.Spawn {} not found", part->name);
    return effectBehaviour_ = effect ? effect->Get<EffectBehaviour>() : nullptr;
}
bool VfxChangeInfo::IsCompleted() const {
    return isCompleted_ || (effectBehaviour_ && effectBehaviour_->isCompleted);
}
void VfxChangeInfo::ForceStop() {
    isCompleted_ = true;
    vfxSettings.RemoveAll();
}

void CharacterCustomEffectSettings::InitChange(Transform& unit) {
    for (VfxChangeInfo& change : vfxChanges) change.InitChange(unit);
}
void CharacterCustomEffectSettings::ForceStopAll() {
    for (VfxChangeInfo& change : vfxChanges) change.ForceStop();
}

DESCRIBE(VfxChangeInfo, Member<&Self::path>(), Member<&Self::vfxSettings>(),
         Member<&Self::isUseSeperateUpdate>(), Member<&Self::isMultipleInstance>());
DESCRIBE(CharacterCustomEffectSettings, Member<&Self::vfxChanges>());

}  // namespace talvenor
