#pragma once

#include <string_view>

#include "engine/describe/Asset.h"
#include "engine/describe/Enum.h"
#include "engine/math/Vector.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

class BaseCharacter;

ENUM(TypeShake, int, WeakFast, WeakAvg, WeakLong, MediumFast, MediumAvg, MediumLong, PowerFast, PowerAvg,
     PowerLong, RotateWeakFast, RotateWeakAvg, RotateWeakLong, RotateMediumFast, RotateMediumAvg,
     RotateMediumLong, RotatePowerFast, RotatePowerAvg, RotatePowerLong)

/// A camera shake that skills ask for by the name of its asset.
class DataShake : public Asset {
public:
    TypeShake Type{};
    float Magnitude = 0, Roughness = 0;
    Vector3 PositionInfluence{0}, RotationInfluence{0};
    float roughMod = 1, magnMod = 1;
    float fadeOutDuration = 0, fadeInDuration = 0;
};

/// The shakes of content/handmade/Shakes, and how a unit that is hit trembles.
class DataShakeManger : public MonoSingleton<DataShakeManger> {
public:
    bool IsModelShake = true;
    float Shake_Decay = 0.02f, Shake_Intensity = 0.1f;

    void Init() override;
    void OnCreated() override;
    /// Returns true unless the player has turned off shakes in the settings.
    static bool CanShake();
    Ref<DataShake> Find(std::string_view name) const;
    Ref<DataShake> FindShake(TypeShake type) const;

private:
    std::vector<Ref<DataShake>> AllValidShakers;
};

struct Shaker {
    /// Shakes the camera with the shake of this name. Does nothing without a name, because designers can
    /// leave it out.
    static void Shake(std::string_view name);
    /// Shakes the model of a unit that is hit.
    static void Shake(const Ref<BaseCharacter>& unit);
};

}  // namespace talvenor
