#pragma once

#include <string_view>

namespace talvenor {

/// Keys in Preferences. The frame rate is stored under FrameRate; nothing uses the other keys.
struct SettingSaveTag {
    static constexpr std::string_view QualitySetting = "QualitySetting";
    static constexpr std::string_view Sound = "Sound";
    static constexpr std::string_view SoundValue = "SoundValue";
    static constexpr std::string_view Music = "Music";
    static constexpr std::string_view MusicValue = "MusicValue";
    static constexpr std::string_view FrameRate = "FrameRate";
    static constexpr std::string_view DropdownNoti = "DropdownNoti";
};

}  // namespace talvenor
