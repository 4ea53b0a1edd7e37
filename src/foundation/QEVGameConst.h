#pragma once

#include <string>
#include <string_view>

#include "engine/io/Settings.h"

namespace talvenor {

/// Limits and defaults of the game.
struct QEVGameConst {
    /// Beginning of the name of a player who hasn't chosen one yet.
    static constexpr std::string_view PREFIX_DEFAULT_NICK_NAME = "New Player";
    static constexpr int DEFAULT_FREE_ARENA_TICKET = 2;
    static constexpr int EPOCH_TIME_RACE_SUMMON = 1583024400;  // 2020-03-01 01:00 UTC
    static constexpr int MAX_TIER = 6;
    static constexpr int MAX_RACE_CAN_SWITCH = 5;
    static constexpr int MIN_NICKNAME_LENGTH = 3;
    static constexpr int MAX_NICKNAME_LENGTH = 12;
    static constexpr int MINIMUM_HERO_LEVEL = 1;
    static constexpr int MAXIMUM_HERO_LEVEL = 800;
    static constexpr int MAX_SUB_FORMATION = 10;
    static constexpr int MAX_HERO_EACH_SIDE = 7;
    static constexpr int IDX_FrontLINE = 3;
    static constexpr int MAX_TEAM_TOURNAMENT = 3;
    static constexpr int MAX_SLOT_RESONATE = 100;
    static constexpr int MAX_FRIEND = 30;
    static constexpr int MAX_RECEIVE_FRIEND_REQUEST = 30;
    static constexpr int MAX_SEND_FRIEND_REQUEST = 100;
    static constexpr int MAX_DAILY_RECEIVE_FRIEND_GIFT = 20;
    static constexpr int MAX_DAILY_SEND_FRIEND_GIFT = 30;
    static constexpr int FRIEND_POINTS_OF_GIFT = 1;
    static constexpr int MAX_BLOCK_PLAYER_COUNT = 50;

    // Nothing uses these constants.
    static constexpr int EPOCH_PAST_TIME = 1583024400;
    static constexpr int NUM_OF_SUB_RANK = 4;
    static constexpr int MAX_ITEM_DAILY_DEAL = 12;
    static constexpr int MAX_ITEM_BARRACK = 16;
    static constexpr int MAX_ARENA_LEADERBOARD = 50;
    static constexpr int MAX_ARENA_POOL_PLAYER = 50;
    static constexpr int MAX_CLAIM_DAILY_FREE_GEM = 4;
    static constexpr int DAYS_BEFORE_FREE_GEM = 10;
    static constexpr int MAX_REFER_FRIEND = 30;

    // Addresses of the game's web pages, and its id in the app store. They come from the settings, and are
    // empty if they aren't set there.
    static std::string linkFacebook() { return Settings::Get("linkFacebook"); }
    static std::string linkYouTube() { return Settings::Get("linkYouTube"); }
    static std::string linkReddit() { return Settings::Get("linkReddit"); }
    static std::string linkTwitter() { return Settings::Get("linkTwitter"); }
    static std::string linkDiscord() { return Settings::Get("linkDiscord"); }
    static std::string linkSupport() { return Settings::Get("linkSupport"); }
    static std::string linkInstagram() { return Settings::Get("linkInstagram"); }
    static std::string linkTermOfService() { return Settings::Get("linkTermOfService"); }
    static std::string linkPrivacyPolice() { return Settings::Get("linkPrivacyPolice"); }
    static std::string APP_STORE_ID() { return Settings::Get("APP_STORE_ID"); }
};

}  // namespace talvenor
