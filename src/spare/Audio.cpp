/*
 * Plays a clip through an audio source that is created on the first Play, and moves its volume
 * towards a target a little each frame. Play, Stop and SetVolume set only the target and the start
 * of a fade. Update does the fading, so without calls to it the volume stays as it is and Stop
 * doesn't reach the source. Settings made before the first Play wait in the members until Play
 * calls Apply.
 */
#include "spare/Audio.h"

#include "engine/scene/SceneObject.h"
#include "engine/time/Clock.h"

namespace talvenor {

static int audioCounter = 0;

Audio::Audio(AudioType audioType, const Ref<AudioClip>& clip, bool loop, bool persist, float volume,
             float fadeInValue, float fadeOutValue)
    : AudioID(audioCounter++),
      Type(audioType),
      Persist(persist),
      FadeInSeconds(fadeInValue),
      FadeOutSeconds(fadeOutValue),
      clip_(clip),
      loop_(loop),
      target_(volume),
      firstVolume_(volume) {}

Audio::~Audio() {
    // Play created this object for the sound alone, so the whole object goes and not just the
    // source.
    if (source_) Destroy(&source_->Owner());
}

void Audio::Apply() {
    if (!source_) return;
    source_->clip = clip_;
    source_->loop = loop_, source_->mute = mute_, source_->pitch = pitch_;
}

void Audio::Play(float volume) {
    if (!source_) {
        source_ = &SceneObject::Create("Audio")->Add<AudioSource>();
        // The source begins at the volume reached so far, which is 0 for a new sound, so that the
        // fade doesn't start with a jump.
        source_->volume = volume_;
        Apply();
    }
    source_->Play();
    IsPlaying = true;
    FadeTo(volume, volume_);
}
void Audio::Stop() {
    FadeTo(0, volume_);
    Stopping = true;
}
void Audio::Pause() {
    if (source_) source_->Pause();
    Paused = true;
}
void Audio::UnPause() {
    if (source_) source_->UnPause();
    Paused = false;
}

void Audio::FadeTo(float volume, float from) { target_ = volume, fadeFrom_ = from, fadedFor_ = 0; }
void Audio::SetVolume(float volume) { SetVolume(volume, volume > target_ ? FadeOutSeconds : FadeInSeconds); }
void Audio::SetVolume(float volume, float fadeSeconds, float startVolume) {
    FadeTo(std::clamp(volume, 0.f, 1.f), startVolume);
    fadeSeconds_ = fadeSeconds;
}

void Audio::Update() {
    if (!source_) return;
    Activated = true;
    if (volume_ != target_) {
        fadedFor_ += Clock::FrameTime();
        // -1 means that no length was given. The direction of the fade then chooses one.
        float seconds = fadeSeconds_ != -1  ? fadeSeconds_
                        : volume_ > target_ ? FadeOutSeconds
                                            : FadeInSeconds;
        // On the way from 0 to 0.8 in 2 seconds, 0.5 seconds give a part of 0.25 and a volume of
        // 0.2. A length of 0 goes to the target at once and avoids a division by zero.
        float part = seconds > 0 ? std::min(1.f, fadedFor_ / seconds) : 1;
        volume_ = part >= 1 ? target_ : fadeFrom_ + (target_ - fadeFrom_) * part;
    } else {
        fadeSeconds_ = -1;
    }
    if (Type != AudioType::None) source_->volume = volume_;
    // Comparing with exactly 0 works because a finished fade assigns the target itself, not a
    // computed value.
    if (volume_ == 0 && Stopping) {
        source_->Stop();
        Stopping = IsPlaying = Paused = false;
    }
    IsPlaying = source_->IsPlaying();
}

Audio3D::Audio3D(AudioType audioType, const Ref<AudioClip>& clip, bool loop, bool persist, float volume,
                 float fadeInValue, float fadeOutValue, const Ref<SceneObject>& sourceTransform)
    : Audio(audioType, clip, loop, persist, volume, fadeInValue, fadeOutValue),
      SourceTransform(sourceTransform),
      spatial_(sourceTransform ? 1 : 0) {}

void Audio3D::Set3DDistances(float min, float max) {
    // Stored without Put, because the next line's Apply passes on both distances together.
    least_ = std::max(0.f, min);
    Put(most_, std::max(0.01f, max));
}
void Audio3D::Apply() {
    Audio::Apply();
    if (!source_) return;
    source_->spatial = spatial_, source_->minDistance = least_, source_->maxDistance = most_;
    if (SourceTransform) source_->Owner().SetParent(SourceTransform, false);
}

}  // namespace talvenor
