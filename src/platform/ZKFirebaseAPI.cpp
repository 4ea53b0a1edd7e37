#include "platform/ZKFirebaseAPI.h"

#include <cstdlib>
#include <nlohmann/json.hpp>

#include "engine/core/Log.h"
#include "engine/io/Settings.h"
#include "net/accounts/PlayFabClient.h"
#include "net/api/APINetworkHandler.h"
#include "platform/AnalyticsServices.h"

namespace talvenor {

/// Returns the value that is used until the publisher changes it.
static const char* DefaultValueOf(RemoteConfigKey key) {
    using enum RemoteConfigKey;
    switch (key) {
        case ads_show_rewarded_video_percent:
            return "true";
        case freegem_max_daily:
            return "5";
        case freegem_cooldown:
            return "28800";
        case freegem_gem_request:
            return "20";
        case ads_fast_reward_forward_minutes:
            return "60";
        case ads_fast_reward_max_daily:
            return "3";
        case special_offers_spend_unlock:
            return "15";
        case special_offers_day_unlock:
            return "7";
        case login_small_offer_reward:
            return "LOGIN_OFFER_SMALL_REWARD_1";
        case login_offer_medium_reward:
            return "LOGIN_OFFER_MEDIUM_REWARD_1";
        case login_offer_big_reward:
            return "LOGIN_OFFER_BIG_REWARD_1";
        case login_offer_repeat_time:
        case default_luck_wheel_time:
            return "2";
        case offer_decoration:
            return "img_hazard_offer_banner";
        case default_merchant_style:
            return "0";
    }
    return "";
}

std::string ZKFirebaseAPI::GetStringConfig(RemoteConfigKey key) {
    const std::string set = Settings::Get("remote." + std::string(ToString(key)));
    return set.empty() ? DefaultValueOf(key) : set;
}
int ZKFirebaseAPI::GetIntConfig(RemoteConfigKey key) { return std::atoi(GetStringConfig(key).c_str()); }
double ZKFirebaseAPI::GetFloatConfig(RemoteConfigKey key) { return std::atof(GetStringConfig(key).c_str()); }
bool ZKFirebaseAPI::GetBoolConfig(RemoteConfigKey key) {
    return GetStringConfig(key) == "true" || GetIntConfig(key) > 0;
}

std::string ZKFirebaseAPI::GetLongLink(std::string_view parameter) {
    return Settings::Get("linkInvitation") + std::string(parameter);
}

ZKFirebaseAPI::Shorten& ZKFirebaseAPI::Shortener() {
    static auto& shortener = *new Shorten;
    return shortener;
}

/// Gives the long link if it can't be shortened.
void ZKFirebaseAPI::GetShortLink(std::string_view parameter, std::function<void(const std::string&)> done) {
    const std::string link = GetLongLink(parameter);
    if (!Shortener()) return done(link);
    Shortener()(link, [=](const std::string& shortened) {
        if (shortened.empty()) LogError("Generate short link failed");
        done(shortened.empty() ? link : shortened);
    });
}

Event<void(std::string_view)>& ZKFirebaseAPI::OnLinkReceived() {
    static auto& event = *new Event<void(std::string_view)>;
    return event;
}

// --- Push messages to the device

static std::string pushToken;

static void RegisterPushToken() {
    if (pushToken.empty() || !PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("AndroidDevicePushNotificationRegistration", {{"DeviceToken", pushToken}},
                       [](const PlayFabClient::Json&, const PlayFabError& error) {
                           if (error) return LogError("{}", error.GenerateErrorReport());
                           LogInfo("Push Register success");
                       });
}
static const bool registersAtLogin =
    (APINetworkHandler::OnFirstConnected().Add([](ClientDataPlayer&) { RegisterPushToken(); }), true);

void ZKFirebaseAPI::SetPushToken(const std::string& token) {
    pushToken = token;
    AnalyticsServices::UninstallToken(token);
    RegisterPushToken();
}

}  // namespace talvenor
