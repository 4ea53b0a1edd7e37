#pragma once

#include <memory>
#include <string_view>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Material;
class SceneObject;

/// Effects by name, from the pool "QEV". A battle without a display shows none.
struct EffectManager {
    /// For so many seconds; part of the parent, when there is one, until its pool takes it back.
    static Ref<SceneObject> Show(std::string_view name, Vector3 position, float seconds,
                                 Quaternion rotation = kNoRotation);
    static Ref<SceneObject> Attach(std::string_view name, SceneObject& parent);
    /// The look that a skill gives to units, by a part of its name; null when there is none.
    static std::shared_ptr<Material> GetMaterials(std::string_view name);
    /// Nothing of a battle is seen any more.
    static void ClearAllSkillEffect();
};

}  // namespace talvenor
