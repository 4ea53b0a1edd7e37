#include "assets/audio/SoundSettings.h"

#include "assets/audio/MixerLevel.h"
#include "engine/io/Preferences.h"

namespace talvenor {

static constexpr const char kMusic[] = "use_music", kEffects[] = "use_sfx";

bool SoundSettings::HasMusic() { return Preferences::GetInt(kMusic, 1) == 1; }
bool SoundSettings::HasEffects() { return Preferences::GetInt(kEffects, 1) == 1; }

void SoundSettings::SetMusic(bool isOn) {
    Preferences::SetInt(kMusic, isOn);
    MixerLevel().ToggleMusic(isOn);
}
void SoundSettings::SetEffects(bool isOn) {
    Preferences::SetInt(kEffects, isOn);
    MixerLevel().ToggleSFX(isOn);
}

}  // namespace talvenor
