#pragma once

namespace talvenor {

class AudioClip;
class AudioSource;

/// Makes the sounds of all sources audible. Without a sound device, these functions do nothing.
class SoundDevice {
public:
    /// Opens the sound device. Returns false, and logs a warning, if there is none.
    static bool Open();
    static void Close();

    /// Begins to unpack a tune that will be played soon.
    static void Prepare(AudioClip& clip);
    /// Plays or pauses what the source plays, with its current volume, pitch and place.
    static void Follow(AudioSource& source);
    static void Silence(AudioSource& source);
    /// Lets the sound play to its end, since the device may be a moment behind the game's clock.
    static void PlayToEnd(AudioSource& source);
    static void Forget(AudioClip& clip);
};

}  // namespace talvenor
