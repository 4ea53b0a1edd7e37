#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace talvenor {

/// Switches music and sounds on and off. Use SoundSettings if the choice has to be stored, too.
class MixerLevel : public Component {
public:
    static constexpr float kSilent = -80;  // dB

    std::string MasterVolume = "MasterVolume", Music = "MusicVolume", SFX = "SFXMasterVolume";

    void ToggleMusic(bool isOn) { Toggle(Music, isOn); }
    void ToggleSFX(bool isOn) { Toggle(SFX, isOn); }
    void On();
    void Off();
    void SetVolume(float volume);

private:
    static void Toggle(const std::string& parameter, bool isOn);
};

}  // namespace talvenor
