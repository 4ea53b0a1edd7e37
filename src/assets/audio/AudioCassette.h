#pragma once

#include <deque>
#include <functional>
#include <string_view>

#include "engine/sound/AudioSource.h"

namespace talvenor {

/// Plays the music, and below it the ambient sounds of a place, both in loops. It outlives scenes and knows
/// the music of most of them. On a server there is none.
class AudioCassette : public Component {
public:
    // From the designer:
    Ref<AudioClip> musicAudioClip, ambientAudioClip;
    Ref<AudioGroup> musicOutput, ambientOutput;
    bool musicPlayOnAwake = true, ambientPlayOnAwake = true;
    float musicVolume = 1, ambientVolume = 1;
    /// An older player that ends now, and whether this one goes on where it was.
    Ref<AudioCassette> m_OldInstanceToDestroy;
    bool m_TransferMusicTime = false, m_TransferAmbientTime = false;

    /// Empty when no scene has one.
    static Ref<AudioCassette> Instance();
    /// Makes the one that stays for as long as the game runs.
    static void Open();

    /// Fades the current music out, and then the new one in. Changes wait for each other.
    void ChangeMusicFade(const Ref<AudioClip>& clip, float fadeTime);
    /// The same by name. Does nothing if there is no music player, or if this music is playing already.
    static void Change(std::string_view music, float fadeTime);
    static void ChangeBattle() { Change("music_battle", 1); }
    void ChangeMusic(const Ref<AudioClip>& clip);
    void ChangeAmbient(const Ref<AudioClip>& clip);
    /// Plays it once, at once; then the others that were pushed meanwhile, and the music again.
    void PushClip(const Ref<AudioClip>& clip);

    void Play();
    void PlayJustMusic();
    void PlayJustAmbient();
    void Stop();
    void StopJustMusic() { music_->Stop(); }
    void StopJustAmbient() { ambient_->Stop(); }
    void PauseOrUnPause(bool IsPause);

    using Callback = std::function<void()>;
    void Mute(float fadeTime = 0, const Callback& callback = {});
    void MuteJustMusic(float fadeTime = 0, const Callback& callback = {});
    void MuteJustAmbient(float fadeTime = 0, const Callback& callback = {});
    void Unmute(float fadeTime = 0, const Callback& callback = {});
    void UnmuteJustMusic(float fadeTime = 0, const Callback& callback = {});
    void UnmuteJustAmbient(float fadeTime = 0, const Callback& callback = {});

    const AudioSource& Music() const { return *music_; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnFrame() override;

private:
    struct Wanted {
        Ref<AudioClip> clip;
        float fadeTime;
    };

    void OnSceneChanged(std::string_view left, std::string_view entered);
    void ChangeNext();

    Ref<AudioSource> music_, ambient_;
    std::deque<Ref<AudioClip>> pushed_;
    std::deque<Wanted> wanted_;  // the first one is under way
};

}  // namespace talvenor
