#include "battle/presentation/CharacterCustomEffectSettings.h"

#include <utility>

#include "battle/actions/ChangeMaterials.h"
#include "battle/presentation/EffectBehaviour.h"
#include "battle/units/CCharacter.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/draw/Material.h"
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

void MaterialChangeInfo::InitChange(Transform& unit) {
    const Ref<SceneObject> part = unit.Owner().FindChild(path);
    if (!part) return;
    currentTime_ = 0;
    if (!isCompleted_) return;  // the part has the new material already
    isCompleted_ = false;
    skinnedMeshRenderer_ = part->Get<Renderer>();
    unit_ = skinnedMeshRenderer_ ? nullptr : part->GetInParents<CCharacter>();
    if (skinnedMeshRenderer_) originMaterial_ = std::exchange(skinnedMeshRenderer_->material, newMaterial);
    if (unit_) FillColorModel::Change(unit_, newMaterial);
}
void MaterialChangeInfo::Update(float deltaTime) {
    if (!isCompleted_ && (currentTime_ += deltaTime) >= materialDuration) ForceStop();
}
void MaterialChangeInfo::ForceStop() {
    if (std::exchange(isCompleted_, true)) return;
    if (skinnedMeshRenderer_) skinnedMeshRenderer_->material = originMaterial_;
    if (unit_) FillColorModel::Remove(unit_, newMaterial);
}

void CharacterCustomEffectSettings::InitChange(Transform& unit) {
    for (MaterialChangeInfo& change : materialChanges) change.InitChange(unit);
    for (VfxChangeInfo& change : vfxChanges) change.InitChange(unit);
}
void CharacterCustomEffectSettings::Update(float deltaTime) {
    for (MaterialChangeInfo& change : materialChanges) change.Update(deltaTime);
}
void CharacterCustomEffectSettings::ForceStopAll() {
    for (MaterialChangeInfo& change : materialChanges) change.ForceStop();
    for (VfxChangeInfo& change : vfxChanges) change.ForceStop();
}

DESCRIBE(VfxChangeInfo, MEMBERS(path, vfxSettings, isUseSeperateUpdate, isMultipleInstance));
DESCRIBE(MaterialChangeInfo, MEMBERS(path, newMaterial, materialDuration));
DESCRIBE(CharacterCustomEffectSettings, MEMBERS(materialChanges, vfxChanges));

}  // namespace talvenor
