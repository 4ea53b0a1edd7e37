#include "assets/audio/KBusAudio.h"

#include "assets/audio/SoundComponent.h"
#include "engine/describe/Describe.h"
#include "engine/math/Random.h"

namespace talvenor {

DESCRIBE(AudioSettings);
DESCRIBE(KPitch, Extends<AudioSettings>(), MEMBERS(Min, Max));
DESCRIBE(KVolume, Extends<AudioSettings>(), MEMBERS(Min, Max));
DESCRIBE(KLifeTime, Extends<AudioSettings>(), MEMBERS(StartTime, EndTime));
DESCRIBE(KBusAudio, MEMBERS(BusName, Settings, Mixer, LimitAudio));

static Random dice;  // not the battle's source, because battles must go the same way without sound

void AudioSettings::Setting(const KAudioComponent& sound) const {
    if (sound._Sound.source) Setting(*sound._Sound.source);
}
void KPitch::Setting(AudioSource& source) const { source.pitch = dice.Float(Min, Max); }
void KVolume::Setting(AudioSource& source) const { source.volume = dice.Float(Min, Max); }

bool KBusAudio::Add(const Ref<KAudioComponent>& newAudio) {
    std::erase_if(Audios_, [](const auto& audio) { return !audio; });
    if (Audios_.size() >= LimitAudio) return false;
    Audios_.push_back(newAudio);
    if (newAudio->_Sound.source) newAudio->_Sound.source->output = AudioMixer::Main()->Group(Mixer);
    for (const Ref<AudioSettings>& setting : Settings)
        if (setting) setting->Setting(*newAudio);
    return true;
}
bool KBusAudio::Remove(const Ref<KAudioComponent>& source) { return std::erase(Audios_, source) > 0; }
void KBusAudio::Pause() {
    for (const Ref<KAudioComponent>& audio : Audios_)
        if (audio) audio->Pause();
}
void KBusAudio::UnPause() {
    for (const Ref<KAudioComponent>& audio : Audios_)
        if (audio) audio->UnPause();
}

}  // namespace talvenor
