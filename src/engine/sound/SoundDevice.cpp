#include "engine/sound/SoundDevice.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>
#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <utility>
#include <vector>

#include "engine/Loop.h"
#include "engine/core/Log.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/AudioSource.h"

namespace talvenor {
namespace {

ALCdevice* device = nullptr;
ALCcontext* context = nullptr;
std::vector<unsigned> ending;      // voices that no source owns any more
std::vector<unsigned> fading;      // the same, but stopped in the middle: an abrupt end would click
std::vector<AudioClip*> uploaded;  // clips whose samples the device has

// Converts a place for the device, whose z axis points the other way.
std::array<float, 3> Place(Vector3 place) { return {place.x, place.y, -place.z}; }

// Hides the dozen lines that the sound libraries print if there is no sound card. The log has one line
// instead.
class SilentTerminal {
public:
    SilentTerminal() : errors_(dup(STDERR_FILENO)) {
        std::fflush(stderr);
        if (int nothing = open("/dev/null", O_WRONLY); nothing >= 0) {
            dup2(nothing, STDERR_FILENO);
            close(nothing);
        }
    }
    ~SilentTerminal() {
        std::fflush(stderr);
        if (errors_ < 0) return;
        dup2(errors_, STDERR_FILENO);
        close(errors_);
    }
    SilentTerminal(const SilentTerminal&) = delete;

private:
    int errors_;
};

// Opens the device again if it has lost its connection, as it does when the sound server restarts.
void ReplaceDeadDevice() {
    static int frames = 0;
    ALCint isConnected = true;
    alcGetIntegerv(device, ALC_CONNECTED, 1, &isConnected);
    if (isConnected || ++frames % 60) return;
    {
        SilentTerminal silent;
        ALCdevice* next = alcOpenDevice(nullptr);
        if (!next) return;  // the sound server isn't back yet
        alcCloseDevice(next);
    }
    for (const Ref<SceneObject>& root : Scenes::Roots())
        for (const Ref<AudioSource>& source : root->GetAllInChildren<AudioSource>())
            SoundDevice::Silence(*source);  // heard again from its current position on
    SoundDevice::Close();
    SoundDevice::Open();
}

void EndFrame() {
    ReplaceDeadDevice();
    std::erase_if(ending, [](unsigned voice) {
        ALint state = 0;
        alGetSourcei(voice, AL_SOURCE_STATE, &state);
        if (state == AL_PLAYING) return false;
        alDeleteSources(1, &voice);
        return true;
    });
    std::erase_if(fading, [](unsigned voice) {
        float gain = 0;
        alGetSourcef(voice, AL_GAIN, &gain);
        alSourcef(voice, AL_GAIN, gain * 0.3f);
        if (gain > 0.01f) return false;
        alDeleteSources(1, &voice);
        return true;
    });
    Ref<Camera> camera = Camera::Main();
    if (!camera) return;
    const Transform& place = camera->GetTransform();
    auto forward = Place(place.Forward()), up = Place(place.Up());
    const float directions[] = {forward[0], forward[1], forward[2], up[0], up[1], up[2]};
    alListenerfv(AL_POSITION, Place(place.Position()).data());
    alListenerfv(AL_ORIENTATION, directions);
}

}  // namespace

bool SoundDevice::Open() {
    if (context) return true;
    {
        SilentTerminal silent;
        device = alcOpenDevice(nullptr);
        context = device ? alcCreateContext(device, nullptr) : nullptr;
    }
    if (!context || !alcMakeContextCurrent(context)) {
        static bool isTold = false;  // the window tries again each time it comes to the front
        if (!std::exchange(isTold, true)) LogWarning("There is no sound: no device can be opened.");
        if (context) alcDestroyContext(context);
        if (device) alcCloseDevice(device);
        context = nullptr;
        return false;
    }
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
    Loop::OnDraw().Add<&EndFrame>();
    return true;
}

void SoundDevice::Close() {
    if (!context) return;
    Loop::OnDraw().Remove<&EndFrame>();
    ending.clear();
    fading.clear();
    for (AudioClip* clip : uploaded) clip->buffer_ = 0;
    uploaded.clear();
    alcMakeContextCurrent(nullptr);
    alcDestroyContext(context);
    alcCloseDevice(device);
    context = nullptr;
}

void SoundDevice::Prepare(AudioClip& clip) {
    if (context && !clip.buffer_) clip.IsReady();
}

void SoundDevice::Follow(AudioSource& source) {
    if (!context || !source.clip) return;
    AudioClip& clip = *source.clip;
    if (!source.voice_) {
        if (source.state_ != AudioSource::State::Playing) return;
        if (!clip.buffer_) {
            if (!clip.IsReady()) return;  // once loaded, it starts at the position reached by then
            uploaded.push_back(&clip);
            const auto& samples = clip.Samples();
            alGenBuffers(1, &clip.buffer_);
            alBufferData(clip.buffer_, clip.Channels() == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
                         samples.data(), static_cast<ALsizei>(samples.size() * 2), clip.Frequency());
            if (!clip.file_.empty()) clip.samples_ = {};  // the device has a copy
        }
        alGetError();
        alGenSources(1, &source.voice_);
        if (alGetError() != AL_NO_ERROR) {  // too many at once: this one is not heard
            source.voice_ = 0;
            return;
        }
        alSourcei(source.voice_, AL_BUFFER, static_cast<ALint>(clip.buffer_));
        alSourcei(source.voice_, AL_SAMPLE_OFFSET, source.TimeSamples());
    }
    unsigned voice = source.voice_;
    Ref<AudioGroup> output = source.output ? source.output : AudioMixer::Main()->Group("Master");
    alSourcef(voice, AL_GAIN, source.mute ? 0 : std::max(0.f, source.volume) * output->Gain());
    alSourcef(voice, AL_PITCH, std::max(0.01f, source.pitch));
    alSourcei(voice, AL_LOOPING, source.loop);
    bool isPlaced = source.spatial > 0;
    alSourcei(voice, AL_SOURCE_RELATIVE, !isPlaced);
    alSourcefv(voice, AL_POSITION,
               isPlaced ? Place(source.GetTransform().Position()).data() : Place(kOrigin).data());
    alSourcef(voice, AL_REFERENCE_DISTANCE, source.minDistance);
    alSourcef(voice, AL_MAX_DISTANCE, source.maxDistance);
    alSourcef(voice, AL_ROLLOFF_FACTOR, std::clamp(source.spatial, 0.f, 1.f));

    ALint state = 0;
    alGetSourcei(voice, AL_SOURCE_STATE, &state);
    if (source.state_ == AudioSource::State::Paused) {
        if (state == AL_PLAYING) alSourcePause(voice);
    } else if (state == AL_INITIAL || state == AL_PAUSED) {
        alSourcePlay(voice);
    }
}

void SoundDevice::Silence(AudioSource& source) {
    if (context && source.voice_) fading.push_back(source.voice_);
    source.voice_ = 0;
}

void SoundDevice::PlayToEnd(AudioSource& source) {
    if (!context || !source.voice_) return;
    alSourcei(source.voice_, AL_LOOPING, false);
    ending.push_back(source.voice_);
    source.voice_ = 0;
}

void SoundDevice::Forget(AudioClip& clip) {
    if (!clip.buffer_) return;
    alDeleteSources(static_cast<ALsizei>(fading.size()), fading.data());  // one of them may use the buffer
    fading.clear();
    alDeleteBuffers(1, &clip.buffer_);  // refused while it is played
    clip.buffer_ = 0;
    std::erase(uploaded, &clip);
}

}  // namespace talvenor
