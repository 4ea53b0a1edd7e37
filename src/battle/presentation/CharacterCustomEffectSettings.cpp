#include "battle/presentation/CharacterCustomEffectSettings.h"

#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"

namespace talvenor {

using CustomChange = CharacterCustomEffectSettings::Change;
DESCRIBE(CustomChange, Member<&CustomChange::path>(), Member<&CustomChange::vfxSettings>());
DESCRIBE(CharacterCustomEffectSettings, Member<&CharacterCustomEffectSettings::listVfxChange>());

void CharacterCustomEffectSettings::InitChange(Transform& unit) {
    for (Change& change : listVfxChange) {
        Ref<SceneObject> part =
            change.path.empty() ? Ref<SceneObject>(&unit.Owner()) : unit.Owner().FindChild(change.path);
        if (part) change.vfxSettings.SpawnOn(part->transform);
    }
}

void CharacterCustomEffectSettings::ForceStopAll() {
    for (Change& change : listVfxChange) change.vfxSettings.RemoveAll();
}

}  // namespace talvenor
