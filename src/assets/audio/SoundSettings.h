#pragma once

namespace talvenor {

/// The player's settings for music and sound effects. Changes are saved on the device and take effect at
/// once.
struct SoundSettings {
    static bool HasMusic();
    static bool HasEffects();
    static void SetMusic(bool isOn);
    static void SetEffects(bool isOn);
};

}  // namespace talvenor
