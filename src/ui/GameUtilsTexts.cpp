// How numbers, times and colours are shown, and what depends on the player's language.

#include "ui/GameUtilsTexts.h"

#include <fmt/core.h>

#include <algorithm>

#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "engine/text/Translate.h"
#include "foundation/Utils.h"
#include "model/config/ConfigCampaignChapter.h"
#include "model/config/GameConfigManager.h"
#include "model/pvp/LeagueTournament.h"

namespace talvenor {
namespace {

constexpr int64_t kMinute = 60, kHour = 3600, kDay = 86400;

std::string Colored(std::string_view color, std::string_view text) {
    return fmt::format("<color={}>{}</color>", color, text);
}

}  // namespace

std::string GameUtils::MinimizeValue(uint64_t value, bool showNumberOne) {
    if (value == 1 && !showNumberOne) return "";
    if (value >= 10'000'000) return std::to_string(value / 1'000'000) + "M";
    if (value >= 100'000) return std::to_string(value / 1000) + "K";
    return std::to_string(value);
}
std::string GameUtils::MinimizeValue(int value, bool showNumberOne) {
    return MinimizeValue(static_cast<uint64_t>(std::max(value, 0)), showNumberOne);
}

std::string GameUtils::MinimizePrice(int value) {
    if (value < 1) return "0";
    if (value % 1'000'000 == 0) return std::to_string(value / 1'000'000) + "M";
    if (value % 1000 == 0) return std::to_string(value / 1000) + "K";
    return std::to_string(value);
}

std::string GameUtils::MakeOweAndRequireText(int former, int latter, bool reverse, bool showNumberOne) {
    bool isShort = (former < latter) != reverse;
    return Colored(isShort ? "#f2433f" : "#fff2c5", MinimizeValue(former, showNumberOne)) + "/" +
           Colored("#fff2c5", MinimizeValue(latter, showNumberOne));
}
std::string GameUtils::MakeCustomOwnRequireText(int former, int latter, std::string_view normalColor,
                                                std::string_view highlightColor, bool reverse) {
    bool isShort = (former < latter) != reverse;
    return Colored(isShort ? highlightColor : normalColor, MinimizeValue(former)) + "/" +
           Colored(normalColor, MinimizeValue(latter));
}

std::string GameUtils::GetStageName(int stage, int digits) {
    // The stage between two chapters, and the one after the whole campaign, get the name of the stage before
    // them.
    const auto& stages = GameConfigManager::configCampaignChapter;
    if (const auto* row = stages ? stages->GetConfigOrLast(stage) : nullptr)
        stage = row->id - row->IsInterstitialStage();
    return fmt::format("{}-{:0{}}", stage / 100, stage % 100, digits);
}

std::string GameUtils::GetStringTimeByTotalSeconds(int totalSeconds) {
    return IsUsingChinese() ? GetStringTimeByTotalSeconds_Chinese(totalSeconds)
                            : GetStringTimeByTotalSeconds_Default(totalSeconds);
}
std::string GameUtils::GetStringTimeByTotalSeconds_Default(int totalSeconds) {
    const int s = totalSeconds;
    if (s < 0) return {};
    if (s < kHour) return Translate("UI_TIME_M", s / kMinute) + " " + Translate("UI_TIME_S", s % kMinute);
    if (s < kDay)
        return Translate("UI_TIME_H", s / kHour) + " " + GetStringTimeByTotalSeconds_Default(s % kHour);
    return Translate("UI_TIME_D", s / kDay) + " " + Translate("UI_TIME_H", s % kDay / kHour);
}
std::string GameUtils::GetStringTimeByTotalSeconds_Chinese(int totalSeconds, bool showSecond) {
    if (totalSeconds < 0) return "00:00:00";
    const std::string time = Utils::FormatTimeHHMMSS(totalSeconds);
    return showSecond ? time : time.substr(0, time.rfind(':'));
}

std::string GameUtils::GetRestrictedStringTimeByTotalSecond(int64_t s, int mostDays) {
    if (s < kMinute) return Translate("UI_NOW");
    std::string text;
    if (s < kHour) {
        text = Translate("UI_TIME_M", s / kMinute) + " ";
    } else if (s < kDay) {
        text = Translate("UI_TIME_H", s / kHour) + " ";
        if (s % kHour >= kHour / 2) text += Translate("UI_TIME_M", s % kHour / kMinute) + " ";
    } else {
        const bool isMore = s >= kDay + kHour && s / kDay >= mostDays;
        text = Translate("UI_TIME_D", isMore ? mostDays : s / kDay) + " ";
        if (s >= kDay + kHour && !isMore) text += Translate("UI_TIME_H", s % kDay / kHour) + " ";
    }
    return Translate("UI_AGO", Trim(text));
}
std::string GameUtils::GetStringTimeByTotalSecondsForChat(int64_t totalSecond) {
    return GetRestrictedStringTimeByTotalSecond(totalSecond, INT32_MAX);
}

std::string GameUtils::GetStringTimeSpan(int totalSeconds) {
    if (totalSeconds < kHour) return Translate("UI_SECOND_AGO");
    if (totalSeconds < kDay) return Translate("UI_HOUR_AGO", totalSeconds / kHour);
    return Translate("UI_DAY_AGO", totalSeconds / kDay);
}

Color GameUtils::GetColorByStringHex(std::string_view hex) { return ParseColor(hex).value_or(Color()); }
Color GameUtils::GetTextColorByPosibility(bool isPositive, float alpha) {
    Color color = GetColorByStringHex(isPositive ? "#6BFF73" : "#FF696A");
    color.a = alpha;
    return color;
}
Color GameUtils::GetColorByLeague(LeagueTournament league) {
    static constexpr std::string_view kColors[] = {"#dadada", "#ffc88e", "#c7fffa", "#ffda58",
                                                   "#52e5ff", "#ff50e4", "#ffa84b"};
    auto place = static_cast<size_t>(league);
    return place < std::size(kColors) ? GetColorByStringHex(kColors[place]) : Color();
}

bool GameUtils::IsUsingChinese() {
    return Language::Current() == "Chinese Simplified" || Language::Current() == "Chinese Traditional";
}

}  // namespace talvenor
