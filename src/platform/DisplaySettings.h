#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

/// What the player wants for this device's screen.
struct DisplaySettings {
    /// Only screens taller than the game's own have room above for a camera.
    static bool MayHaveNotch();
    static bool KeepsClearOfNotch();
    /// The screen follows at once.
    static void KeepClearOfNotch(bool isOn);
    static bool Shakes();
    static void SetShakes(bool isOn);
};

}  // namespace talvenor
