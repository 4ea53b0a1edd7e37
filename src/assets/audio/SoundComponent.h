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

/// A sound as designers describe it: what plays it, how its volume changes on the way, and which other sounds
/// wait for its end.
class Sound {
public:
    std::string name;
    SoundData Data;
    Ref<AudioSource> source;
    std::function<void()> callback;  // at its end
    bool loop = false;
    bool interrupts = false;  // the sounds below stand still while it plays
    std::vector<Sound*> interruptedSounds;
    float DelayTime = 0;

    // Fading out: from this part of the clip on, the volume falls to the target at its end.
    bool IsFadeOut = false;
    float TimePercentFadeOut = 0.75f, VolumFadeOutTarget = 0.75f;
    // Fading in: the volume rises between these two parts of the clip.
    float TimePercentFadeIn = 0, TimePercentTargetFadeIn = 0.5f;
    float VolumFadeInStart = 0.5f, VolumeFadeInTarget = 1;

    Ref<AudioClip> clip() const { return Data.musicAudioClip; }
    void SetClip(const Ref<AudioClip>& clip);
    void SetLoop(bool isLoop);
    bool IsFadeIn() const { return isFadeIn_; }
    /// Switches fading in on or off. If it was on, its values are reset.
    void SetFadeIn(bool isFadeIn);

    /// The part of the clip that has been played, 0 to 1.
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
    bool isFadeIn_ = false;
};

/// Plays its sound once and then goes back to the pool that it came from.
class KAudioComponent : public Component {
public:
    Sound _Sound;

    /// Plays for the clip's own length, after a delay...
    void Play(float timeDelay = 0);
    /// ...or for `Duration` seconds, whatever its length.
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

    void OnEnabled() override;  // each time it leaves the pool
    void OnFrame() override;
    void OnDisabled() override { left_ = 0, isCounting_ = false; }

protected:
    void CountDown(float seconds);

private:
    float wait_ = 0, left_ = 0;  // seconds to the start, and to the end
    bool isCounting_ = false;
};

class SoundComponent : public KAudioComponent {};

}  // namespace talvenor
