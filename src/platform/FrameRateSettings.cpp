#include "platform/FrameRateSettings.h"

#include "engine/Window.h"
#include "engine/io/Preferences.h"
#include "foundation/SettingSaveTag.h"

namespace talvenor {

void FrameRateSettings::GetCacheSetting() {
    Window::SetFrameRate(Preferences::GetInt(SettingSaveTag::FrameRate, MaxTargetFrameRate));
}

void FrameRateSettings::ForceSetting(int Fps) {
    Preferences::SetInt(SettingSaveTag::FrameRate, Fps);
    GetCacheSetting();
}

void FrameRateSettings::SetMaxFps() { Window::SetFrameRate(MaxTargetFrameRate); }

bool FrameRateSettings::IsMinFrameRate() { return Window::FrameRate() == MinTargetFrameRate; }

}  // namespace talvenor
