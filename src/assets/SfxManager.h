#pragma once

#include <string_view>

#include "engine/math/Vector.h"

namespace talvenor {

/// The sounds of a fight. Silent without a sound device, and for sounds that don't exist.
class SfxManager {
public:
    static void Play3DAttack(int heroId, Vector3 position, bool isCharacter, bool critical);
    static void Play3DBeHitted(int heroId, Vector3 position, bool isCharacter);
    /// {0} in the name is the hero's id, here and below.
    static void Play3D_SKillBeHitted(std::string_view name, int heroId, Vector3 position);
    static void Play3D(std::string_view name, int heroId, Vector3 position, float seconds = 0);
};

}  // namespace talvenor
