#pragma once

#include <string_view>

namespace talvenor {

/// Keys in Preferences. Nothing uses UseLoginUID and NotiBoutny.
struct PlayerPrefKeys {
    static constexpr std::string_view TestCustomID = "CustomID";
    static constexpr std::string_view CustomUID = "CustomUID";
    static constexpr std::string_view UseLoginUID = "UseLoginUID";
    static constexpr std::string_view X2Speed = "X2Speed";
    static constexpr std::string_view retryCampaign = "retryCampaign";
    static constexpr std::string_view retryTower = "retryTower";
    static constexpr std::string_view retryArena = "retryArena";
    static constexpr std::string_view retryDungeon = "retryDungeon";
    static constexpr std::string_view NotiBoutny = "NotiBoutny";
    static constexpr std::string_view AutoSearchCollectKey = "AutoSearchCollectKey";
    static constexpr std::string_view ClanWarNotiChat = "ClanWarNotiChat";
    static constexpr std::string_view RateGame_Shown = "RateGame_Shown";
    static constexpr std::string_view RateGame_Rated = "RateGame_Rated";
    static constexpr std::string_view RateGame_CancelTime = "RateGame_CancelTime";
    static constexpr std::string_view RateGame_NotRateDays = "RateGame_NotRateDays";
    static constexpr std::string_view RateGame_Declined = "RateGame_Declined";
    static constexpr std::string_view RateGame_Version = "RateGame_Version";
};

}  // namespace talvenor
