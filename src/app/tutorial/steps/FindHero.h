#pragma once

#include <string_view>

#include "battle/units/BaseCharacter.h"
#include "engine/core/Log.h"
#include "engine/scene/Scenes.h"

namespace talvenor {

/// Returns the hero of a step. If there is none of this name, returns null and logs it.
inline Ref<BaseCharacter> FindHero(std::string_view nameObject) {
    const Ref<SceneObject> object = Scenes::Find(nameObject);
    if (!object) return LogError("Cannot find object with name = {}", nameObject), nullptr;
    auto* hero = object->Get<BaseCharacter>();
    if (!hero) LogError("Hero {} missing BaseCharacter Component", nameObject);
    return hero;
}

}  // namespace talvenor
