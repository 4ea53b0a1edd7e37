#pragma once

#include <string_view>

#include "engine/sound/AudioClip.h"

namespace talvenor {

/// Finds sounds by their names, and does what the player has chosen in the settings.
class AudioManager {
public:
    /// A name that belongs to one hero, such as "SFX_Hero_12_Attack", may share its sound with others: see
    /// content/Sounds/shared.tsv. Empty if there is none, without an error in the log.
    static Ref<AudioClip> GetClip(std::string_view fileName);

    /// Applies the choices for music and sounds that the device remembers.
    static void GetCachingSetting();
    static void SetVolume(float volume);
    static void Off() { SetVolume(0); }
    /// Frees the memory of all samples. They are read again when they are needed.
    static void ClearAll();
};

}  // namespace talvenor
