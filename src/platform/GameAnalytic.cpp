#include "platform/GameAnalytic.h"

#include "engine/core/Log.h"
#include "engine/io/Settings.h"
#include "engine/text/Format.h"
#include "engine/time/After.h"
#include "platform/AnalyticsServices.h"
#include "platform/ZKFirebaseAPI.h"

namespace talvenor {
namespace {

using Value = GameAnalytic::Value;
using Details = GameAnalytic::Details;

Text InWords(const Value& value) {
    const auto write = [](const auto& any) { return Text(Format("{0}", any)); };
    return std::visit(write, value);
}
AnalyticsServices::Texts InWords(const Details& details) {
    AnalyticsServices::Texts texts = kEmpty;
    for (const auto& [name, value] : details) texts[name] = InWords(value);
    return texts;
}

/// Converts details for Firebase, and keeps the types of numbers. If a text is missing, all details are left
/// out.
AnalyticsServices::TypedParameters ToFirebaseParameters(const Details& details) {
    AnalyticsServices::TypedParameters typed = kEmpty;
    for (const auto& [name, value] : details) {
        const Text* text = std::get_if<Text>(&value);
        if (text && text->IsNull()) {
            LogError("An event for analytics has no value for {}", std::string_view(name));
            return kEmpty;
        }
        if (const int* whole = std::get_if<int>(&value))
            typed[name] = int64_t{*whole};
        else if (const unsigned* natural = std::get_if<unsigned>(&value))
            typed[name] = int64_t{*natural};
        else if (const double* fraction = std::get_if<double>(&value))
            typed[name] = *fraction;
        else
            typed[name] = InWords(value);
    }
    return typed;
}

void ReportToFirebase(std::string_view event, const Details& details = kEmpty) {
    if (ZKFirebaseAPI::IsInitialized) AnalyticsServices::Firebase(event, ToFirebaseParameters(details));
}

/// Reports an event to Adjust, if Adjust has given out a token for it.
void ReportToAdjust(std::string_view event, const Details& details = kEmpty) {
    const Text token = Settings::Get("adjust." + std::string(event));
    if (!token.empty()) AnalyticsServices::Adjust({.token = token, .partnerParameters = InWords(details)});
}

}  // namespace

void GameAnalytic::AddCustomEvent(std::string_view event) {
    if (useDelay) {
        AfterUnscaled(5, [event = std::string(event)] {
            ReportToFirebase(event);
            AddAppsFlyerInAppEvent(event, kEmpty);
        });
        return;
    }
    ReportToFirebase(event);
    ReportToAdjust(event);
}

void GameAnalytic::AddCustomEvent(std::string_view event, const Details& details) {
    if (useDelay) {
        AfterUnscaled(5, [event = std::string(event), details] {
            ReportToFirebase(event, details);
            ReportToAdjust(event, details);
            AddAppsFlyerInAppEvent(event, InWords(details));
        });
        return;
    }
    ReportToFirebase(event, details);
    AddAppsFlyerInAppEvent(event, InWords(details));
}

void GameAnalytic::AddAppsFlyerInAppEvent(std::string_view event, const Map<Text, Text>& values) {
    AnalyticsServices::AppsFlyer(event, values);
}

void GameAnalytic::SetUserId(const Text& playerId) { AnalyticsServices::FirebaseUserId(playerId); }
void GameAnalytic::SetUserProperty(std::string_view property, const Text& value) {
    AnalyticsServices::FirebaseProperty(property, value);
}
void GameAnalytic::SetUserProperty(std::string_view property, int value) {
    SetUserProperty(property, Text(std::to_string(value)));
}
void GameAnalytic::Record(std::string_view name, const Value& value) {
    AnalyticsServices::Engine(name, ToFirebaseParameters({{name, value}}));
    SetUserProperty(name, InWords(value));
}

void analytics::Report(std::string_view event) { GameAnalytic::AddCustomEvent(event); }
void analytics::Report(std::string_view event, const Details& details) {
    GameAnalytic::AddCustomEvent(event, details);
}

void GameAnalytic::AddNumbered(Details& details, std::string_view key, const Ids& values) {
    for (size_t i = 0; i < values.size(); ++i) details[std::string(key) + std::to_string(i + 1)] = values[i];
}

}  // namespace talvenor
