#pragma once

namespace talvenor {

class AudioClip;
class AudioSource;

/// Makes audible what the sources play. Without a device all of it does nothing.
class SoundDevice {
public:
    /// False, with a line in the log, where there is none.
    static bool Open();
    static void Close();

    /// Begins to unpack a tune that will be played soon.
    static void Prepare(AudioClip& clip);
    /// Does as the source does now: volume, pitch, place, pause.
    static void Follow(AudioSource& source);
    static void Silence(AudioSource& source);
    /// By the game's clock the sound is over; the device may be a moment behind.
    static void LetEnd(AudioSource& source);
    static void Forget(AudioClip& clip);
};

}  // namespace talvenor
