#pragma once

#include <string_view>

#include "engine/sound/AudioClip.h"

namespace talvenor {

/// Finds sounds by name, and applies the player's sound settings.
class AudioManager {
public:
    /// Returns a sound, or an empty reference if there is none; that logs no error. Several heroes can share
    /// a sound, so a name such as "SFX_Hero_12_Attack" may stand for another one: see
    /// content/generated/Sounds/shared.tsv.
    static Ref<AudioClip> GetClip(std::string_view fileName);

    /// Applies the sound settings that are stored on this device.
    static void GetCachingSetting();
    static void SetVolume(float volume);
    static void Off() { SetVolume(0); }
    /// Frees the samples of sound files. They are loaded again when they are needed.
    static void ClearAll();
};

}  // namespace talvenor
