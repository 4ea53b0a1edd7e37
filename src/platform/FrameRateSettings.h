#pragma once

namespace talvenor {

/// The frames per second that the player wants: fewer save the battery.
struct FrameRateSettings {
    static constexpr int MaxTargetFrameRate = 60, MinTargetFrameRate = 30;

    /// Applies the saved frame rate.
    static void GetCacheSetting();
    static void SettingFrameRate(bool isMax) {
        ForceSetting(isMax ? MaxTargetFrameRate : MinTargetFrameRate);
    }
    static void ForceSetting(int Fps);
    /// Uses the highest frame rate, but leaves the player's choice as it is.
    static void SetMaxFps();
    static bool IsMinFrameRate();
};

}  // namespace talvenor
