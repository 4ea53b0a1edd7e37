#pragma once

namespace talvenor {

/// How many pictures a second the player wants: fewer spare the battery.
struct FrameRateSettings {
    static constexpr int MaxTargetFrameRate = 60, MinTargetFrameRate = 30;

    /// Applies what was chosen.
    static void GetCacheSetting();
    static void SettingFrameRate(bool isMax) {
        ForceSetting(isMax ? MaxTargetFrameRate : MinTargetFrameRate);
    }
    static void ForceSetting(int Fps);
    /// As fast as can be, whatever was chosen; the choice itself stays as it is.
    static void SetMaxFps();
    static bool IsMinFrameRate();
};

}  // namespace talvenor
