#include "assets/audio/AudioCassette.h"

#include "assets/audio/AudioManager.h"
#include "engine/describe/Describe.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/SoundDevice.h"
#include "platform/PlatformUtils.h"

namespace talvenor {

DESCRIBE(AudioCassette,
         MEMBERS(musicPlayOnAwake, ambientPlayOnAwake, musicVolume, ambientVolume, m_TransferMusicTime,
                 m_TransferAmbientTime));

Ref<AudioCassette> AudioCassette::Instance() {
    static Ref<AudioCassette> instance;
    if (!instance) instance = Scenes::Find<AudioCassette>();
    return instance;
}

void AudioCassette::Open() {
    if (PlatformUtils::IsHeadless() || Instance()) return;
    AudioManager::GetCachingSetting();
    AudioMixer& mixer = *AudioMixer::Main();
    Ref<AudioGroup> background = mixer.Group("Background");
    if (!background) background = mixer.AddGroup("Background", "BackgroundVolume", -9, mixer.Group("Music"));
    Ref<SceneObject> player = SceneObject::Create("Music");
    player->KeepBetweenScenes();
    player->Add<AudioCassette>(
        [&](AudioCassette& cassette) { cassette.musicOutput = cassette.ambientOutput = background; });
}

void AudioCassette::OnCreated() {
    auto add = [&](const Ref<AudioClip>& clip, const Ref<AudioGroup>& output, float volume,
                   bool playsAtOnce) {
        AudioSource& source = Owner().Add<AudioSource>();
        source.clip = clip, source.output = output, source.volume = volume, source.loop = true;
        if (playsAtOnce && !PlatformUtils::IsHeadless()) source.Play();
        return Ref(&source);
    };
    music_ = add(musicAudioClip, musicOutput, musicVolume, musicPlayOnAwake);
    ambient_ = add(ambientAudioClip, ambientOutput, ambientVolume, ambientPlayOnAwake);
    Scenes::OnChanged().Add<&AudioCassette::OnSceneChanged>(this);

    if (!m_OldInstanceToDestroy) return;
    const AudioCassette& old = *m_OldInstanceToDestroy;
    if (m_TransferMusicTime) music_->SetTimeSamples(old.music_->TimeSamples());
    if (m_TransferAmbientTime) ambient_->SetTimeSamples(old.ambient_->TimeSamples());
    m_OldInstanceToDestroy->Stop();
    Destroy(&m_OldInstanceToDestroy->Owner());
}
void AudioCassette::OnEnabled() {
    if (Scenes::Active() == "scene_login") Change("Music_Login", 0);
}

void AudioCassette::OnSceneChanged(std::string_view left, std::string_view entered) {
    if (PlatformUtils::IsHeadless()) return;
    if (left == "scene_startup" || entered == "scene_startup") {
        MuteJustAmbient();
        ChangeMusicFade(AudioManager::GetClip("Music_Login"), 0);
        Play();
    } else if (entered == "scene_menu") {
        const Ref<AudioClip> music = AudioManager::GetClip("Music_Campaign_Menu");
        // The menu is often loaded again while this music plays, which then goes on.
        if ((pendingChanges_.empty() ? musicAudioClip : pendingChanges_.back().clip) != music)
            ChangeMusicFade(music, 2);
    } else if (entered == "scene_battle") {
        MuteJustAmbient(3);
        ChangeMusicFade(AudioManager::GetClip("music_Battle"), 2);
    }
}

void AudioCassette::Change(std::string_view music, float fadeTime) {
    if (const Ref<AudioCassette> player = Instance())
        player->ChangeMusicFade(AudioManager::GetClip(music), fadeTime);
}

void AudioCassette::ChangeMusicFade(const Ref<AudioClip>& clip, float fadeTime) {
    if (PlatformUtils::IsHeadless() || !clip) return;
    pendingChanges_.push_back({clip, fadeTime});
    if (pendingChanges_.size() == 1) ChangeNext();
}
void AudioCassette::ChangeNext() {
    const Wanted next = pendingChanges_.front();
    SoundDevice::Prepare(*next.clip);
    // Quiet music is hardly heard. So the old music fades mostly at the end, and the new one rises mostly at
    // the beginning.
    music_->FadeTo(0, music_->IsPlaying() ? next.fadeTime : 0).Eased(Ease::InExpo).OnComplete([this, next] {
        ChangeMusic(next.clip);
        PlayJustMusic();
        music_->FadeTo(1, next.fadeTime).Eased(Ease::OutExpo).OnComplete([this] {
            pendingChanges_.pop_front();
            if (!pendingChanges_.empty()) ChangeNext();
        });
    });
}

void AudioCassette::ChangeMusic(const Ref<AudioClip>& clip) {
    if (clip) musicAudioClip = music_->clip = clip;
}
void AudioCassette::ChangeAmbient(const Ref<AudioClip>& clip) {
    if (!PlatformUtils::IsHeadless()) ambientAudioClip = ambient_->clip = clip;
}

void AudioCassette::PushClip(const Ref<AudioClip>& clip) {
    if (!clip || PlatformUtils::IsHeadless()) return;
    pushed_.push_back(clip);
    music_->Stop();
    music_->loop = false;
    music_->clip = clip;
    music_->Play();
}
void AudioCassette::OnFrame() {
    if (pushed_.empty() || music_->IsPlaying()) return;
    pushed_.pop_front();
    music_->loop = pushed_.empty();
    music_->clip = pushed_.empty() ? musicAudioClip : pushed_.front();
    music_->Play();
}

void AudioCassette::Play() {
    PlayJustAmbient();
    PlayJustMusic();
}
void AudioCassette::PlayJustMusic() {
    if (PlatformUtils::IsHeadless()) return;
    music_->SetTime(0);
    music_->Play();
}
void AudioCassette::PlayJustAmbient() {
    if (!PlatformUtils::IsHeadless()) ambient_->Play();
}
void AudioCassette::Stop() {
    music_->Stop();
    ambient_->Stop();
}
void AudioCassette::PauseOrUnPause(bool IsPause) {
    if (IsPause)
        music_->Pause();
    else
        music_->UnPause();
}

static void Fade(AudioSource& source, float volume, float seconds, const AudioCassette::Callback& callback) {
    if (seconds <= 0) {
        source.volume = volume;
        if (callback) callback();
    } else {
        Tween fade = source.FadeTo(volume, seconds);
        if (callback) fade.OnComplete(callback);
    }
}
void AudioCassette::MuteJustMusic(float fadeTime, const Callback& callback) {
    Fade(*music_, 0, fadeTime, callback);
}
void AudioCassette::MuteJustAmbient(float fadeTime, const Callback& callback) {
    Fade(*ambient_, 0, fadeTime, callback);
}
void AudioCassette::UnmuteJustMusic(float fadeTime, const Callback& callback) {
    Fade(*music_, musicVolume, fadeTime, callback);
}
void AudioCassette::UnmuteJustAmbient(float fadeTime, const Callback& callback) {
    Fade(*ambient_, ambientVolume, fadeTime, callback);
}
void AudioCassette::Mute(float fadeTime, const Callback& callback) {
    MuteJustAmbient(fadeTime);
    MuteJustMusic(fadeTime, callback);
}
void AudioCassette::Unmute(float fadeTime, const Callback& callback) {
    UnmuteJustAmbient(fadeTime);
    UnmuteJustMusic(fadeTime, callback);
}

}  // namespace talvenor
