#pragma once

namespace talvenor {

/// Whether the player wants to hear music and sounds. Choices are saved on the device and take effect at
/// once.
struct SoundSettings {
    static bool HasMusic();
    static bool HasEffects();
    static void SetMusic(bool isOn);
    static void SetEffects(bool isOn);
};

}  // namespace talvenor
