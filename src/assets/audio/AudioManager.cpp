#include "assets/audio/AudioManager.h"

#include "assets/audio/MixerLevel.h"
#include "assets/audio/SoundSettings.h"
#include "engine/io/Resources.h"
#include "engine/sound/AudioMixer.h"
#include "engine/text/Strings.h"
#include "engine/values/Map.h"

namespace talvenor {

Ref<AudioClip> AudioManager::GetClip(std::string_view fileName) {
    if (Ref<AudioClip> clip = AudioClip::Find(fileName)) return clip;
    static const Map<std::string, std::string> shared = [] {
        Map<std::string, std::string> sounds = kEmpty;
        const auto list = Resources::Load<TextAsset>("Sounds/shared");
        if (!list) return sounds;
        for (std::string_view line : Split(list->text, '\n'))
            if (size_t tab = line.find('\t'); tab != line.npos)
                sounds[std::string(line.substr(0, tab))] = Trim(line.substr(tab + 1));
        return sounds;
    }();
    const std::string* sound = shared.Find(fileName);
    return sound ? AudioClip::Find(*sound) : nullptr;
}

void AudioManager::GetCachingSetting() {
    AudioMixer& mixer = *AudioMixer::Main();
    mixer.Set("MusicVolume", SoundSettings::HasMusic() ? 1 : MixerLevel::kSilent);
    mixer.Set("SFXMasterVolume", SoundSettings::HasEffects() ? 1 : MixerLevel::kSilent);
}

void AudioManager::SetVolume(float volume) { AudioMixer::Main()->Set("MasterVolume", volume); }

void AudioManager::ClearAll() {
    for (const std::string& path : Resources::PathsIn("Sounds"))
        if (Ref<AudioClip> clip = Resources::Load<AudioClip>(path)) clip->UnloadData();
}

}  // namespace talvenor
