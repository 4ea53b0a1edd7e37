#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/Ref.h"
#include "engine/math/Vector.h"

namespace talvenor {

class Material;
class SceneObject;

/// A particle effect with its sound, as designers write it.
struct EffectData {
    std::string Id, AssetPath;  // its template is named by what follows the last "/"
    float Duration = 0;         // seconds; 4 if it isn't given
    float ScaleSize = 1;
    std::string SFX;
    float SFXDelay = 0;
};

/// Effects by name, from the pool "QEV". A battle without a display shows none.
struct EffectManager {
    /// Shows an effect for `seconds`. Attach makes it a part of `parent` until its pool takes it back.
    static Ref<SceneObject> Show(std::string_view name, Vector3 position, float seconds,
                                 Quaternion rotation = kNoRotation);
    static Ref<SceneObject> Attach(std::string_view name, SceneObject& parent);
    /// Finds the material that a skill puts on units, by a part of its name. Null if there is none.
    static std::shared_ptr<Material> GetMaterials(std::string_view name);
    static Ref<SceneObject> PlayParticle(const EffectData& data, Vector3 position);
    static void StopParticle(const Ref<SceneObject>& effect);
    static void StopEffects(std::vector<Ref<SceneObject>>& effects);  // and forgets them
    /// Removes everything that the pool "QEV" has given out, such as effects and projectiles.
    static void ClearAllSkillEffect();
};

}  // namespace talvenor
