#pragma once

#include <deque>
#include <functional>
#include <string_view>

#include "engine/sound/AudioSource.h"

namespace talvenor {

/// Plays the music and the ambient sounds of a place, both in loops. It survives changes of the scene, and
/// chooses the music for most scenes. A headless program plays nothing.
class AudioCassette : public Component {
public:
    // What it begins with:
    Ref<AudioClip> musicAudioClip, ambientAudioClip;
    Ref<AudioGroup> musicOutput, ambientOutput;
    bool musicPlayOnAwake = true, ambientPlayOnAwake = true;
    float musicVolume = 1, ambientVolume = 1;
    /// The music player that this one replaces, and whether to continue its sounds from the same position.
    Ref<AudioCassette> m_OldInstanceToDestroy;
    bool m_TransferMusicTime = false, m_TransferAmbientTime = false;

    /// Returns the music player, or an empty reference if there is none.
    static Ref<AudioCassette> Instance();
    /// Creates the music player that stays until the program ends.
    static void Open();

    /// Fades the current music out, and then the new music in. If a change is already running, the new one
    /// waits for its end.
    void ChangeMusicFade(const Ref<AudioClip>& clip, float fadeTime);
    /// Does the same for music with this name. Does nothing if there is no music player.
    static void Change(std::string_view music, float fadeTime);
    static void ChangeBattle() { Change("music_battle", 1); }
    void ChangeMusic(const Ref<AudioClip>& clip);
    void ChangeAmbient(const Ref<AudioClip>& clip);
    /// Interrupts the music to play a clip once, and then starts the music again. A second clip interrupts
    /// the first one, and plays twice.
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
    std::deque<Wanted> pendingChanges_;  // the first change is running
};

}  // namespace talvenor
