#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/sound/AudioSource.h"

namespace talvenor {

struct SoundData {
    Ref<AudioClip> musicAudioClip;
    Ref<AudioGroup> musicOutput;
};

/// A sound: its source, how its volume changes while it plays, and which other sounds it interrupts.
class Sound {
public:
    std::string name;
    SoundData Data;
    Ref<AudioSource> source;
    std::function<void()> callback;  // called when the time of the sound is up
    bool loop = false;
    bool interrupts = false;  // pauses `interruptedSounds` when it starts
    std::vector<Sound*> interruptedSounds;
    float DelayTime = 0;

    // Fading out: the volume begins to fall at this part of the clip, and reaches the target at the clip's
    // end. 1 is the whole clip.
    bool IsFadeOut = false;
    float TimePercentFadeOut = 0.75f, VolumFadeOutTarget = 0.75f;
    // Fading in: the volume changes between these two parts of the clip.
    float TimePercentFadeIn = 0, TimePercentTargetFadeIn = 0.5f;
    float VolumFadeInStart = 0.5f, VolumeFadeInTarget = 1;

    Ref<AudioClip> clip() const { return Data.musicAudioClip; }
    void SetClip(const Ref<AudioClip>& clip);
    void SetLoop(bool isLoop);
    bool IsFadeIn() const { return isFadeIn_; }
    /// Switches fading in on or off. If it was on, its values are reset.
    void SetFadeIn(bool isFadeIn);

    /// Returns how much of the clip has been played, from 0 to 1.
    float Progress() const;
    bool Finished() const { return !loop && Progress() >= 1; }
    bool Playing() const { return source && source->IsPlaying(); }
    void SetPlaying(bool isPlaying) { PlayOrPause(isPlaying, interrupts); }
    void PlayOrPause(bool play, bool pauseOthers);

    void Update();
    void Finish();
    void Stop();
    void Pause() { PlayOrPause(false, false); }
    void UnPause();
    void Reset();

    void FadeInVolume();
    void FadeOutVolume();

private:
    friend struct detail::Described<Sound>;

    bool isFadeIn_ = false;
};

/// Plays a sound, and then returns to its pool.
class KAudioComponent : public Component {
public:
    Sound _Sound;

    /// Plays the clip after a delay. This component and its source both wait for it, so the sound starts
    /// after twice the delay. It still ends when the clip would end after a single delay, so its last part is
    /// cut off.
    void Play(float timeDelay = 0);
    /// Plays the clip as if it were `Duration` seconds long.
    void Play(float delayTime, float Duration);
    void Stop();
    void Pause();
    void UnPause();
    void Stop(float delayTime);
    void Pause(float delayTime);

    bool IsPlaying() const { return _Sound.Playing(); }
    bool Mute() const { return _Sound.source && _Sound.source->mute; }
    void SetMute(bool isMute);
    float Volume() const { return _Sound.source ? _Sound.source->volume : 0; }
    void SetVolume(float volume);
    Ref<AudioClip> Clip() const { return _Sound.clip(); }
    void SetClip(const Ref<AudioClip>& clip) { _Sound.SetClip(clip); }

    void OnEnabled() override;  // runs each time it leaves the pool
    void OnFrame() override;
    void OnDisabled() override { left_ = 0, isCounting_ = false; }

protected:
    void CountDown(float seconds);

private:
    float wait_ = 0, left_ = 0;  // seconds to wait, and then until the end
    bool isCounting_ = false;
};

class SoundComponent : public KAudioComponent {};

}  // namespace talvenor
