#include "assets/audio/MixerLevel.h"

#include "engine/describe/Describe.h"
#include "engine/sound/AudioMixer.h"

namespace talvenor {

DESCRIBE(MixerLevel, MEMBERS(MasterVolume, Music, SFX), Operation<&MixerLevel::On>(),
         Operation<&MixerLevel::Off>());

void MixerLevel::Toggle(const std::string& parameter, bool isOn) {
    if (isOn)
        AudioMixer::Main()->Clear(parameter);
    else
        AudioMixer::Main()->Set(parameter, kSilent);
}
void MixerLevel::On() { AudioMixer::Main()->Set(MasterVolume, 1); }
void MixerLevel::Off() { AudioMixer::Main()->Set(MasterVolume, 0); }
void MixerLevel::SetVolume(float volume) { AudioMixer::Main()->Set("MasterVolume", volume); }

}  // namespace talvenor
