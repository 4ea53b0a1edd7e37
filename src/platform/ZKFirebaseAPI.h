#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/core/Event.h"
#include "engine/describe/Enum.h"

namespace talvenor {

/// Values that the publisher can change without a new version of the game.
ENUM(RemoteConfigKey, int, ads_show_rewarded_video_percent, freegem_max_daily, freegem_cooldown,
     freegem_gem_request, ads_fast_reward_forward_minutes, ads_fast_reward_max_daily,
     special_offers_spend_unlock, special_offers_day_unlock, login_small_offer_reward,
     login_offer_medium_reward, login_offer_big_reward, login_offer_repeat_time, offer_decoration,
     default_luck_wheel_time, default_merchant_style)

/// The services of Firebase: remote configuration, links that lead into the game, and messages to the device.
/// On a computer the values are settings, such as "remote.freegem_max_daily", and links are not shortened.
struct ZKFirebaseAPI {
    static inline bool IsInitialized = false;  // until then its analytics take no events

    static std::string GetStringConfig(RemoteConfigKey key);
    static int GetIntConfig(RemoteConfigKey key);
    static double GetFloatConfig(RemoteConfigKey key);
    static bool GetBoolConfig(RemoteConfigKey key);

    /// Returns a link into the game, with `parameter` at its end.
    static std::string GetLongLink(std::string_view parameter);
    /// Shortens links. Code for a platform sets its own function, which gives `done` an empty text if it
    /// fails.
    using Shorten =
        std::function<void(const std::string& link, std::function<void(const std::string&)> done)>;
    static Shorten& Shortener();
    static void GetShortLink(std::string_view parameter, std::function<void(const std::string& link)> done);
    /// Raised on the main thread, by code for a platform, when such a link has opened the game.
    static Event<void(std::string_view link)>& OnLinkReceived();

    /// Sets the token that push messages to this device need. The account service gets it as soon as the
    /// player is logged in.
    static void SetPushToken(const std::string& token);
};

}  // namespace talvenor
