#include "app/settings/DisplaySettings.h"

#include "engine/core/Messages.h"
#include "engine/draw/Screen.h"
#include "engine/io/Preferences.h"
#include "foundation/MessageType.h"

namespace talvenor {

static constexpr const char kNotch[] = "notchoption", kShake[] = "shake_option";

static void Keep(std::string_view preference, bool isOn) {
    Preferences::SetInt(preference, isOn);
    Preferences::Save();
}

bool DisplaySettings::MayHaveNotch() {
    constexpr float kUsualHeight = 1920;
    return Screen::Size().y > kUsualHeight;
}
bool DisplaySettings::KeepsClearOfNotch() { return Preferences::GetInt(kNotch) == 1; }

void DisplaySettings::KeepClearOfNotch(bool isOn, Ref<Object> sender) {
    Keep(kNotch, isOn);
    Messages::Send(MessageType::OnSetNotchSetting, isOn, sender);
}

bool DisplaySettings::Shakes() { return Preferences::GetInt(kShake, 1) == 1; }
void DisplaySettings::SetShakes(bool isOn) { Keep(kShake, isOn); }

}  // namespace talvenor
