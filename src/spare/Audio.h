/*
 * Keeps a sound's settings apart from the engine's audio source, which doesn't exist before the
 * first Play. Setters that use Put store a value and call the virtual Apply, so a derived class
 * can add its own settings to those of the base. Volume takes another path: it is stored as a
 * target, and Update carries it to the source over several frames.
 */
#pragma once

#include <algorithm>

#include "engine/describe/Enum.h"
#include "engine/sound/AudioSource.h"

namespace talvenor {

ENUM(AudioType, int, None, Music, Sound, UISound)

/// A sound that fades in and out by itself. Its creator keeps it, and has to call Update each frame.
class Audio {
public:
    Audio(AudioType audioType, const Ref<AudioClip>& clip, bool loop, bool persist, float volume,
          float fadeInValue, float fadeOutValue);
    virtual ~Audio();
    // A copy would share the source, and both destructors would then destroy its object.
    Audio(const Audio&) = delete;

    const int AudioID;
    const AudioType Type;
    const bool Persist;
    float FadeInSeconds, FadeOutSeconds;
    // Stopping lasts from Stop until the fade has reached 0. Activated is set by the first Update
    // that finds a source.
    bool IsPlaying = false, Paused = false, Stopping = false, Activated = false;

    float Volume() const { return volume_; }
    void SetClip(const Ref<AudioClip>& clip) { Put(clip_, clip); }
    void SetLoop(bool loop) { Put(loop_, loop); }
    void SetMute(bool mute) { Put(mute_, mute); }
    int Priority() const { return priority_; }
    void SetPriority(int priority) { priority_ = std::clamp(priority, 0, 256); }
    float Pitch() const { return pitch_; }
    void SetPitch(float pitch) { Put(pitch_, std::clamp(pitch, -3.f, 3.f)); }

    // Returns to the volume given to the constructor, even if SetVolume has chosen another since.
    void Play() { Play(firstVolume_); }
    void Play(float volume);
    /// Fades the sound out, and then stops it.
    void Stop();
    void Pause();
    void UnPause();
    void Resume() { UnPause(); }
    void SetVolume(float volume);
    void SetVolume(float volume, float fadeSeconds) { SetVolume(volume, fadeSeconds, volume_); }
    void SetVolume(float volume, float fadeSeconds, float startVolume);
    void Update();

protected:
    // The value must be stored before Apply runs, because Apply reads the members.
    template <class T>
    void Put(T& value, const T& now) {
        value = now;
        Apply();
    }
    /// Passes the settings on to the audio source, if there is one already.
    virtual void Apply();

    // Null until the first Play, so each use outside Play has to check it.
    Ref<AudioSource> source_;

private:
    void FadeTo(float volume, float from);

    Ref<AudioClip> clip_;
    bool loop_, mute_ = false;
    int priority_ = 128;
    float pitch_ = 1;
    // The volume reached so far, the one that the fade leads to, and the one that Play uses by
    // default.
    float volume_ = 0, target_, firstVolume_;
    // A length other than -1 applies to one fade: Update sets it back once the target is reached.
    float fadeSeconds_ = -1, fadedFor_ = 0, fadeFrom_ = 0;
};

class Audio2D : public Audio {
public:
    using Audio::Audio;
    float StereoPan() const { return pan_; }
    void SetStereoPan(float pan) { pan_ = std::clamp(pan, -1.f, 1.f); }

private:
    float pan_ = 0;
};

/// A sound that is heard from an object's place.
class Audio3D : public Audio {
public:
    Audio3D(AudioType audioType, const Ref<AudioClip>& clip, bool loop, bool persist, float volume,
            float fadeInValue, float fadeOutValue, const Ref<SceneObject>& sourceTransform);

    // Apply makes the source's object a child of this one. A new value assigned here takes effect
    // at the next Apply. If it is null at construction, the spatial blend starts at 0.
    Ref<SceneObject> SourceTransform;
    bool Pooled = false;

    float SpatialBlend() const { return spatial_; }
    void SetSpatialBlend(float blend) { Put(spatial_, std::clamp(blend, 0.f, 1.f)); }
    float Min3DDistance() const { return least_; }
    float Max3DDistance() const { return most_; }
    void Set3DDistances(float min, float max);

protected:
    void Apply() override;

private:
    float spatial_ = 0, least_ = 1, most_ = 500;
};

}  // namespace talvenor
