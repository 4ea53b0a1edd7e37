#pragma once

#include <string_view>

namespace talvenor {

/// Keys under which the settings screen stores the player's choices in Preferences.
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
