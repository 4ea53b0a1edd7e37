#pragma once

#include <deque>
#include <string_view>

#include "assets/audio/SoundComponent.h"
#include "foundation/MonoSingleton.h"

namespace talvenor {

/// Plays one clip after another, each after a short lead-in.
class AudioMiniCasstte : public SoundComponent {
public:
    Ref<SoundComponent> ambientAudio;  // the lead-in
    Ref<AudioGroup> MusicMixer, AmbientMixer;
    bool IsInterupImmediate = true;  // a new start cuts off what is being said

    Ref<AudioClip> AddMusicToQueue(const Ref<AudioClip>& Clip);
    void StartCasstte();
    void MuteCasstte(float fadeTime, float finalVolume);
    int QueueLength() const { return static_cast<int>(queue_.size()); }

private:
    void PlayNext();
    void Speak();

    std::deque<Ref<AudioClip>> queue_;
};

/// Plays what heroes say: after a lead-in, or from a place in the world.
class VoiceManager : public MonoSingleton<VoiceManager> {
public:
    Ref<AudioMiniCasstte> Casstte;

    static void PlayVoice(std::string_view fileName);
    static Ref<SoundComponent> PlayVoice(std::string_view fileName, Vector3 position);
    void Init() override;
};

}  // namespace talvenor
