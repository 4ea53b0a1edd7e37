#include "platform/DisplaySettings.h"

#include "engine/core/Messages.h"
#include "engine/draw/Screen.h"
#include "engine/io/Preferences.h"
#include "foundation/MessageType.h"
#include "foundation/PlayerCache.h"

namespace talvenor {

static void Keep(std::string_view preference, bool isOn) {
    Preferences::SetInt(preference, isOn);
    Preferences::Save();
}

bool DisplaySettings::MayHaveNotch() {
    constexpr float kUsualHeight = 1920;
    return Screen::Size().y > kUsualHeight;
}
bool DisplaySettings::KeepsClearOfNotch() { return Preferences::GetInt(PlayerCache::NOTCH_OPTION) == 1; }

void DisplaySettings::KeepClearOfNotch(bool isOn, Ref<Object> sender) {
    Keep(PlayerCache::NOTCH_OPTION, isOn);
    Messages::Send(MessageType::OnSetNotchSetting, isOn, sender);
}

bool DisplaySettings::Shakes() { return Preferences::GetInt(PlayerCache::SHAKE_OPTION, 1) == 1; }
void DisplaySettings::SetShakes(bool isOn) { Keep(PlayerCache::SHAKE_OPTION, isOn); }

}  // namespace talvenor
