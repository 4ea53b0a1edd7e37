#include "Schedule.h"

#include <nlohmann/json.hpp>

#include "PeriodicUpdate.h"
#include "engine/text/Strings.h"
#include "foundation/UtcTime.h"
#include "foundation/Version.h"
#include "model/config/ConfigEvent.h"
#include "model/config/ConfigEventLogin.h"
#include "model/config/ConfigSingleValue.h"
#include "model/config/GameConfigManager.h"
#include "model/events/GameEventType.h"
#include "model/events/LoginRewards.h"

namespace talvenor::backend {

namespace {

using Json = nlohmann::ordered_json;

std::string At(DateTime begin, int days) { return begin.AddDays(days).Format("yyyy-MM-dd HH:mm:ss"); }

/// Returns the running or the next window of each event, so that clients that stay online know when it
/// begins.
Json Events(DateTime today) {
    constexpr int kDays = 7, kDaysOfPlay = 6, kRound = Schedule::kDaysOfRound / kDays;
    const std::string weeks = ConfigSingleValue::GetStringValue(ConfigSingleValueName::EVENTS_OF_WEEKS);
    const DateTime monday = today.AddDays(-(DayOf(today) % kDays));
    Json rows = Json::array();
    int week = 0;
    for (const std::string_view events : Split(weeks, ';')) {
        const int ahead = (week++ + kRound - WeekOf(today) % kRound) % kRound;
        const DateTime begin = monday.AddDays(ahead * kDays);
        for (const std::string_view name : Split(events, ',')) {
            const auto* event = GameConfigManager::configEvent->Find(&ConfigEventRecord::eventType, name);
            if (!event) continue;
            rows.push_back({{"id", event->id},
                            {"eventType", event->eventType},
                            {"unlockAt", event->unlockAt},
                            {"activeAt", At(begin, 0)},
                            {"concludedAt", At(begin, kDaysOfPlay)},
                            {"expiredAt", At(begin, kDays)},
                            {"active", event->active},
                            {"maxDailyActive", event->maxDailyActive}});
        }
    }
    return rows;
}

/// Returns all login calendars of feasts. One of them is open at a time, for two weeks.
Json Calendars(DateTime today) {
    constexpr int kDays = Schedule::kDaysOfFeast;
    const auto& calendars = GameConfigManager::ConfigEventLogin->Records();
    const int day = DayOf(today);
    const DateTime begin = today.AddDays(-(day % kDays));
    Json rows = Json::array();
    for (size_t place = 0; place < calendars.size(); ++place) {
        const ConfigEventLoginRecord& calendar = *calendars[place];
        rows.push_back({{"id", calendar.id},
                        {"eventLoginType", calendar.eventLoginType},
                        {"activeAt", At(begin, 0)},
                        {"expiredAt", At(begin.AddSeconds(-1), kDays)},
                        {"enable", day / kDays % calendars.size() == place},
                        {"loginStyle", calendar.loginStyle},
                        {"rewards", calendar.rewards}});
    }
    return rows;
}

}  // namespace

static const SavedKey kEventWindow("event ");
SavedKey Schedule::WindowKeyOf(int entity) { return kEventWindow + entity; }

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
