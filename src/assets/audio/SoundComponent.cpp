#include "assets/audio/SoundComponent.h"

#include <algorithm>

#include "assets/audio/SfxManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/SceneObject.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(Sound,
         MEMBERS(loop, interrupts, IsFadeOut, TimePercentFadeOut, VolumFadeOutTarget, TimePercentFadeIn,
                 TimePercentTargetFadeIn, VolumFadeInStart, VolumeFadeInTarget),
         Member<&Self::isFadeIn_>("IsFadeIn"));
DESCRIBE(KAudioComponent, MEMBERS(_Sound));
DESCRIBE(SoundComponent, Extends<KAudioComponent>());

static float Mix(float from, float to, float part) { return from + (to - from) * std::clamp(part, 0.f, 1.f); }

void Sound::SetClip(const Ref<AudioClip>& clip) {
    Data.musicAudioClip = clip;
    if (source) source->clip = clip;
}
void Sound::SetLoop(bool isLoop) {
    loop = isLoop;
    if (source) source->loop = isLoop;
}
void Sound::SetFadeIn(bool isFadeIn) {
    if (isFadeIn_) {
        if (source) source->volume = VolumFadeInStart;
        VolumFadeInStart = 0.5f, VolumeFadeInTarget = 1;
        TimePercentFadeIn = 0, TimePercentTargetFadeIn = 0.5f;
    }
    isFadeIn_ = isFadeIn;
}

float Sound::Progress() const {
    if (!source || !clip() || clip()->SampleCount() == 0) return 0;
    return static_cast<float>(source->TimeSamples()) / static_cast<float>(clip()->SampleCount());
}

void Sound::PlayOrPause(bool play, bool pauseOthers) {
    if (pauseOthers)
        for (Sound* other : std::vector(interruptedSounds)) other->PlayOrPause(!play, false);
    if (!source) return;
    if (!play)
        source->Pause();
    else if (!source->IsPlaying())
        source->PlayDelayed(DelayTime);
}

void Sound::Update() {
    if (source) source->loop = loop;
    if (Finished()) Finish();
}
void Sound::Finish() {
    PlayOrPause(false, true);
    if (auto atEnd = callback) atEnd();  // copied, because the callback may set another one
}
void Sound::Stop() {
    if (source) source->Stop();
}
void Sound::UnPause() {
    if (source) source->UnPause();
}
void Sound::Reset() {
    if (source) source->SetTime(0);
}

void Sound::FadeOutVolume() {
    float progress = Progress();
    if (!IsFadeOut || !source || progress < TimePercentFadeOut || TimePercentFadeOut >= 1) return;
    source->volume = Mix(1, VolumFadeOutTarget, (progress - TimePercentFadeOut) / (1 - TimePercentFadeOut));
}
void Sound::FadeInVolume() {
    float progress = Progress(), range = TimePercentTargetFadeIn - TimePercentFadeIn;
    if (!isFadeIn_ || !source || progress < TimePercentFadeIn || progress > TimePercentTargetFadeIn) return;
    source->volume = Mix(VolumFadeInStart, VolumeFadeInTarget, range > 0 ? progress / range : 1);
}

void KAudioComponent::OnEnabled() {
    if (!_Sound.source) _Sound.source = Owner().Get<AudioSource>();
}

void KAudioComponent::Play(float timeDelay) {
    const Ref<AudioClip> clip = Clip();
    Play(timeDelay, clip ? clip->Length() : 0);
    if (timeDelay == 0) _Sound.SetPlaying(true);
}

void KAudioComponent::Play(float delayTime, float Duration) {
    _Sound.DelayTime = delayTime;
    if (!_Sound.callback)
        _Sound.callback = [this] {
            _Sound.Stop();
            SfxManager::Return(&Owner());
        };
    if (Clip()) CountDown(Duration);
}

void KAudioComponent::CountDown(float seconds) {
    wait_ = _Sound.DelayTime, left_ = seconds, isCounting_ = true;
}

// Uses unscaled time, as the source itself does, because double speed doesn't shorten a sound.
void KAudioComponent::OnFrame() {
    if (!isCounting_) return;
    if (wait_ >= 0) {
        wait_ -= Clock::UnscaledFrameTime();
        if (wait_ > 0) return;
        wait_ = -1;
        _Sound.SetPlaying(true);
    }
    _Sound.FadeInVolume();
    _Sound.FadeOutVolume();
    left_ -= Clock::UnscaledFrameTime();
    if (left_ >= 0) return;
    isCounting_ = false;
    if (auto atEnd = _Sound.callback) atEnd();
}

void KAudioComponent::Stop() { _Sound.Stop(); }
void KAudioComponent::Pause() { _Sound.Pause(); }
void KAudioComponent::UnPause() { _Sound.UnPause(); }
void KAudioComponent::Stop(float delayTime) {
    AfterUnscaled(delayTime, Ref(this), [this] { Stop(); });
}
void KAudioComponent::Pause(float delayTime) {
    AfterUnscaled(delayTime, Ref(this), [this] { Pause(); });
}
void KAudioComponent::SetMute(bool isMute) {
    if (_Sound.source) _Sound.source->mute = isMute;
}
void KAudioComponent::SetVolume(float volume) {
    if (_Sound.source) _Sound.source->volume = volume;
}

}  // namespace talvenor
