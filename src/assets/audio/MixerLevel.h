#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace talvenor {

/// Switches music and sounds on and off at once. Callers also have to store the choice in the device's
/// preferences "use_music" and "use_sfx", as 1 or 0.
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
