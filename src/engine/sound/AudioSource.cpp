#include "engine/sound/AudioSource.h"

#include <algorithm>
#include <cmath>

#include "engine/describe/Describe.h"
#include "engine/sound/SoundDevice.h"
#include "engine/time/Clock.h"

namespace talvenor {

DESCRIBE(AudioSource,
         MEMBERS(clip, output, volume, pitch, loop, mute, playsAtOnce, spatial, minDistance, maxDistance));

void AudioSource::PlayDelayed(float seconds) {
    if (!clip || !IsEnabledAndShown()) return;
    if (state_ == State::Playing || (state_ == State::Paused && playedClip_ != clip)) position_ = 0;
    playedClip_ = clip;
    state_ = State::Playing;
    delay_ = std::max(0.f, seconds);
    SoundDevice::Silence(*this);
    if (delay_ == 0) SoundDevice::Follow(*this);
}

void AudioSource::Pause() {
    if (state_ != State::Playing) return;
    state_ = State::Paused;
    SoundDevice::Follow(*this);
}

void AudioSource::UnPause() {
    if (state_ != State::Paused) return;
    state_ = State::Playing;
    SoundDevice::Follow(*this);
}

void AudioSource::Stop() {
    state_ = State::Stopped;
    position_ = delay_ = 0;
    SoundDevice::Silence(*this);
}

float AudioSource::Time() const { return clip ? static_cast<float>(position_ / clip->Frequency()) : 0; }

void AudioSource::SetTime(float seconds) {
    if (clip) GoTo(static_cast<double>(seconds) * clip->Frequency());
}

void AudioSource::SetTimeSamples(int samples) { GoTo(samples); }

void AudioSource::GoTo(double samples) {
    position_ = clip ? std::clamp(samples, 0.0, std::max(0.0, clip->SampleCount() - 1.0)) : 0;
    SoundDevice::Silence(*this);
    if (state_ != State::Stopped && delay_ == 0) SoundDevice::Follow(*this);
}

Tween AudioSource::FadeTo(float end, float seconds) {
    return Tween::To<float>(
               this, [this] { return volume; }, [this](float value) { volume = value; }, end, seconds)
        .Unscaled();  // a fight may be paused while its music changes
}

void AudioSource::OnEnabled() {
    if (playsAtOnce) Play();
}

void AudioSource::OnFrame() {
    if (state_ != State::Playing) return;
    if (!clip || clip != playedClip_) return Stop();
    float step = Clock::UnscaledFrameTime();
    if (delay_ > 0) {
        delay_ -= step;
        if (delay_ > 0) return;
        step = -delay_;
        delay_ = 0;
    }
    position_ += static_cast<double>(step) * std::max(0.f, pitch) * clip->Frequency();
    if (position_ < clip->SampleCount()) return SoundDevice::Follow(*this);
    if (loop && clip->SampleCount() > 0) {
        position_ = std::fmod(position_, clip->SampleCount());
        return SoundDevice::Follow(*this);
    }
    state_ = State::Stopped;
    position_ = 0;
    SoundDevice::PlayToEnd(*this);
}

void AudioSource::OnDisabled() { Stop(); }

}  // namespace talvenor
