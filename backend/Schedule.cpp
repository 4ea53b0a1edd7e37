#include "Schedule.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "Days.h"
#include "foundation/UtcTime.h"
#include "foundation/Version.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/GameConfigManager.h"
#include "model/events/EventLoginType.h"
#include "model/events/LoginRewards.h"

namespace talvenor::backend {

namespace {

using Json = nlohmann::ordered_json;
constexpr int kDays = 14, kDaysOfPlay = 12, kApart = 5;

std::string At(DateTime begin, int days) { return begin.AddDays(days).Format("yyyy-MM-dd HH:mm:ss"); }

Json Events(DateTime today) {
    Json rows = Json::array();
    for (const ConfigEventRecord* event : GameConfigManager::configEvent->Records()) {
        const DateTime begin = today.AddDays(-((DayOf(today) + event->id * kApart) % kDays));
        rows.push_back({{"id", event->id},
                        {"eventType", event->eventType},
                        {"unlockAt", event->unlockAt},
                        {"activeAt", At(begin, 0)},
                        {"concludedAt", At(begin, kDaysOfPlay)},
                        {"expiredAt", At(begin, kDays)},
                        {"active", event->active},
                        {"maxDailyActive", event->maxDailyActive}});
    }
    return rows;
}

/// Of the feasts' login calendars two are open, one of each kind, and each kind goes round.
Json Calendars(DateTime today) {
    const auto& calendars = GameConfigManager::ConfigEventLogin->Records();
    const auto isByHand = [](const ConfigEventLoginRecord* calendar) {
        return calendar->EventLoginStyle() == EventLoginStyle::Login7Day;
    };
    int left[2];  // how many of a kind come before the one whose turn it is
    DateTime begin[2];
    for (int kind : {0, 1}) {
        const int day = DayOf(today) + kind * kDays / 2;
        const auto size = std::ranges::count_if(calendars, [&](auto* one) { return isByHand(one) == kind; });
        begin[kind] = today.AddDays(-(day % kDays));
        left[kind] = size ? day / kDays % static_cast<int>(size) : 0;
    }
    Json rows = Json::array();
    for (const ConfigEventLoginRecord* calendar : calendars) {
        const bool kind = isByHand(calendar);
        rows.push_back({{"id", calendar->id},
                        {"eventLoginType", calendar->eventLoginType},
                        {"activeAt", At(begin[kind], 0)},
                        {"expiredAt", At(begin[kind].AddSeconds(-1), kDays)},
                        {"enable", left[kind]-- == 0},
                        {"loginStyle", calendar->loginStyle},
                        {"rewards", calendar->rewards}});
    }
    return rows;
}

}  // namespace

std::string Schedule::Text() {
    const DateTime today = UtcTime::ToDay();
    return Json::array({{{"version", kVersion},
                         {"active", true},
                         {"configEvent", Events(today).dump()},
                         {"configEventLogin", Calendars(today).dump()}}})
        .dump();
}

void Schedule::Keep() {
    static int day = 0;
    if (std::exchange(day, DayOf(UtcTime::Now())) != day) GameConfigManager::LoadConfigsFromJson(Text());
}

int Schedule::WindowOf(GameEventType type, DateTime now) {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(type);
    return event && event->IsOpen(now) ? DayOf(event->dtActiveAt) : 0;
}

bool Schedule::IsWeekOf(CircleEventID event, const StoredPlayer& player) {
    return player.Section<AutoWeeklyEvent>().IsEventPlayerActive(event, player.Statistic("stage"));
}

}  // namespace talvenor::backend
