#include "platform/DisplaySettings.h"

#include "app/AppSignals.h"
#include "engine/core/Messages.h"
#include "engine/draw/Screen.h"
#include "engine/io/Preferences.h"
#include "foundation/PlayerCache.h"

namespace talvenor {

bool DisplaySettings::MayHaveNotch() {
    constexpr float kUsualHeight = 1920;
    constexpr float kRounding = 10;  // a window's width is whole pixels, so it may seem a little higher
    return Screen::Size().y > kUsualHeight + kRounding;
}
bool DisplaySettings::KeepsClearOfNotch() { return Preferences::GetInt(PlayerCache::NOTCH_OPTION) == 1; }

void DisplaySettings::SetKeepsClearOfNotch(bool isOn) {
    Preferences::SetInt(PlayerCache::NOTCH_OPTION, isOn);
    Messages::Send(MessageType::OnSetNotchSetting, isOn);
}

bool DisplaySettings::IsShakeEnabled() { return Preferences::GetInt(PlayerCache::SHAKE_OPTION, 1) == 1; }
void DisplaySettings::SetShakeEnabled(bool isOn) { Preferences::SetInt(PlayerCache::SHAKE_OPTION, isOn); }

}  // namespace talvenor
