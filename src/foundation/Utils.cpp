#include "foundation/Utils.h"

#include "engine/math/Numbers.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/ExtensionMethods.h"
#include "foundation/UtcTime.h"

namespace talvenor::Utils {
namespace {

constexpr int kMinute = 60, kHour = 3600, kDay = 86400;

DateTime ReadDate(std::string_view text) {
    if (auto date = DateTime::FromText(text)) return *date;
    for (const char* pattern : {"MM/dd/yyyy HH:mm:ss", "MM/dd/yyyy HH:mm", "MM/dd/yyyy"})
        if (auto date = DateTime::Parse(text, pattern)) return *date;
    return {};
}

}  // namespace

Date::Date(std::string_view text) : DateTime(ReadDate(text)) {}

int GetTimeSpanByTotalSeconds(const Date& from, const Date& to) {
    return SaturatedSum((to - from).ticks / TimeSpan::kPerSecond, 0);
}

std::string GetStringTimeByTimeSpan(const Date& from, const Date& to, bool showDay) {
    const int s = GetTimeSpanByTotalSeconds(from, to);
    if (s <= 0) return {};
    if (!showDay) return FormatTimeHHMMSS(s);
    if (s < kMinute) return Translate("UI_TIME_M", 1) + " ";
    std::string text;
    if (s >= kDay) text += Translate("UI_TIME_D", s / kDay) + " ";
    if (s / kHour % 24 > 0) text += Translate("UI_TIME_H", s / kHour % 24) + " ";
    if (s % kHour / kMinute > 0) text += Translate("UI_TIME_M", s % kHour / kMinute) + " ";
    return text;
}

std::string FormatTimeHHMMSS(int s) {
    return Format("{0:D2}:{1:D2}:{2:D2}", s / kHour, s % kHour / kMinute, s % kMinute);
}

std::string RandomString(int length) {
    constexpr std::string_view kCharacters = "abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ1234567890";
    std::string text;
    for (int i = 0; i < length; ++i)
        text += kCharacters[GenericExtension::rng().Int(0, static_cast<int>(kCharacters.size()))];
    return text;
}

int64_t RandomLong() {
    constexpr int64_t kRange = 8'000'000'000'000, kMin = 1'000'000'000'000;
    return static_cast<int64_t>(GenericExtension::rng().Bits() % kRange) + kMin;
}

}  // namespace talvenor::Utils
