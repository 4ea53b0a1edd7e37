#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/AudioClip.h"
#include "engine/sound/AudioMixer.h"
#include "engine/time/Tween.h"

namespace talvenor {

/// Plays a clip. Its position follows the game's unscaled clock, and the sound device starts from this
/// position. So without a device, or on a server, everything happens at the same moments, but silently.
class AudioSource final : public Component {
public:
    Ref<AudioClip> clip;
    Ref<AudioGroup> output;  // the main mixer's master group when there is none
    float volume = 1;
    float pitch = 1;  // also changes the speed
    bool loop = false;
    bool mute = false;
    bool playsAtOnce = false;  // starts whenever it is enabled
    float spatial = 0;         // 1 is heard from where the object is, 0 is equally loud everywhere
    float minDistance = 1, maxDistance = 500;

    /// Plays from the current position, such as where a pause left it. If it plays already, it begins anew.
    void Play() { PlayDelayed(0); }
    void PlayDelayed(float seconds);
    void Pause();
    void UnPause();
    void Stop();
    /// Returns true while it plays or waits for a delayed start, but not during a pause.
    bool IsPlaying() const { return state_ == State::Playing; }

    /// Get or set the position in the clip, in seconds or samples. It is exactly 0 after a stop or the end.
    float Time() const;
    void SetTime(float seconds);
    int TimeSamples() const { return static_cast<int>(position_); }
    void SetTimeSamples(int samples);

    Tween FadeTo(float volume, float seconds);

    void OnEnabled() override;
    void OnFrame() override;
    void OnDisabled() override;

private:
    friend class SoundDevice;
    enum class State : uint8_t { Stopped, Playing, Paused };
    void GoTo(double samples);

    State state_ = State::Stopped;
    double position_ = 0;  // in samples
    float delay_ = 0;
    unsigned voice_ = 0;         // id of the sound device's voice
    Ref<AudioClip> playedClip_;  // the clip that was started; `clip` may have changed since
};

}  // namespace talvenor
