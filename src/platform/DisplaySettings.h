#pragma once

#include "engine/core/Ref.h"

namespace talvenor {

/// What the player wants for this device's screen.
struct DisplaySettings {
    /// Returns true for tall screens, because only they have room above the game for a notch.
    static bool MayHaveNotch();
    static bool KeepsClearOfNotch();
    /// Takes effect at once.
    static void SetKeepsClearOfNotch(bool isOn);
    static bool IsShakeEnabled();
    static void SetShakeEnabled(bool isOn);
};

}  // namespace talvenor
