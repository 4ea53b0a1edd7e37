#pragma once

#include <string_view>

#include "engine/sound/AudioClip.h"

namespace talvenor {

/// Finds sounds by their names, and does what the player has chosen in the settings.
class AudioManager {
public:
    /// A name that belongs to one hero, such as "SFX_Hero_12_Attack", may share its sound with others: see
    /// content/Sounds/shared.tsv. Empty, without a word, when there is none.
    static Ref<AudioClip> GetClip(std::string_view fileName);

    /// Music and sounds as the device remembers them.
    static void GetCachingSetting();
    static void SetVolume(float volume);
    static void Off() { SetVolume(0); }
    /// Gives back the memory of all samples. Who needs them reads them again.
    static void ClearAll();
};

}  // namespace talvenor
