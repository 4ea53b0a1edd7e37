#include "spare/VFXOnCharacter.h"

#include "battle/board/ChessPrefabTransformInformation.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

Ref<SceneObject> VFXOnCharacter::SpawnBasedOnDummy(Transform& unit) {
    const auto* model = unit.Owner().GetInChildren<ChessPrefabTransformInformation>(true);
    if (!model) return nullptr;
    const Ref<SceneObject>& point = dummy == Head       ? model->Head
                                    : dummy == LeftHand ? model->LeftHand
                                                        : model->RightHand;
    return point ? SpawnOn(point->transform, true) : nullptr;
}

}  // namespace talvenor
