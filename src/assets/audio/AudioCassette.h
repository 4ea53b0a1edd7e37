#pragma once

#include <deque>
#include <functional>
#include <string_view>

#include "engine/sound/AudioSource.h"

namespace talvenor {

/// The music, and under it the sounds of a place, both over and over. It outlives scenes and knows what most
/// of them play. On a server there is none.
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

    /// Lets the music fade, and then the other one rise. What plays already goes on, and of quick changes the
    /// last one counts.
    void ChangeMusicFade(const Ref<AudioClip>& clip, float fadeTime);
    /// The same by name, for whoever doesn't care whether there is music at all.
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
    void OnSceneChanged(std::string_view left, std::string_view entered);

    Ref<AudioSource> music_, ambient_;
    std::deque<Ref<AudioClip>> pushed_;
    Tween fade_;  // of a change of the music
};

}  // namespace talvenor
