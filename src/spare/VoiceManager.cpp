#include "spare/VoiceManager.h"

#include "assets/audio/AudioManager.h"
#include "assets/audio/SfxManager.h"
#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(AudioMiniCasstte, Extends<SoundComponent>(), MEMBERS(ambientAudio, IsInterupImmediate));

Ref<AudioClip> AudioMiniCasstte::AddMusicToQueue(const Ref<AudioClip>& Clip) {
    if (Clip) queue_.push_back(Clip);
    return Clip;
}

void AudioMiniCasstte::StartCasstte() {
    if (PlatformUtils::IsHeadless() || !ambientAudio) return;
    Sound& leadIn = ambientAudio->_Sound;
    leadIn.Stop();
    if (leadIn.source) leadIn.source->output = AmbientMixer;
    if (_Sound.source) _Sound.source->output = MusicMixer;
    if (IsInterupImmediate) _Sound.Stop();
    leadIn.callback = [self = Ref(this)] {
        if (self) self->PlayNext();
    };
    if (!ambientAudio->Clip()) return LogError("MIssing Audio Ambient");
    ambientAudio->Play();
}

void AudioMiniCasstte::PlayNext() {
    if (queue_.empty()) return;
    SetClip(queue_.front());
    queue_.pop_front();
    Speak();
}
void AudioMiniCasstte::Speak() {
    if (!_Sound.callback)
        _Sound.callback = [this] {
            if (queue_.empty())
                _Sound.Stop();
            else
                StartCasstte();
        };
    CountDown(Clip()->Length());
}
void AudioMiniCasstte::MuteCasstte(float fadeTime, float finalVolume) {
    if (_Sound.source) _Sound.source->FadeTo(finalVolume, fadeTime);
}

void VoiceManager::Init() {
    if (Casstte || PlatformUtils::IsHeadless()) return;
    auto add = [&](std::string_view name) {
        Ref<SceneObject> object = SceneObject::Create(name, &Owner());
        object->Add<AudioSource>();
        return object;
    };
    const Ref<AudioGroup> group = AudioMixer::Main()->Group("SFX");
    SoundComponent& leadIn = add("LeadIn")->Add<SoundComponent>();
    leadIn.SetClip(AudioManager::GetClip("SFX_Voice_LeadIn"));
    Casstte = &add("Voices")->Add<AudioMiniCasstte>();
    Casstte->ambientAudio = &leadIn;
    Casstte->MusicMixer = Casstte->AmbientMixer = group;
}

void VoiceManager::PlayVoice(std::string_view fileName) {
    if (PlatformUtils::IsHeadless()) return;
    AudioMiniCasstte& cassette = *Instance().Casstte;
    cassette.AddMusicToQueue(AudioManager::GetClip(fileName));
    cassette.StartCasstte();
}
Ref<SoundComponent> VoiceManager::PlayVoice(std::string_view fileName, Vector3 position) {
    return SfxManager::Play(fileName, position);
}

}  // namespace talvenor
