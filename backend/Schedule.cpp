#include "Schedule.h"

#include <nlohmann/json.hpp>

#include "Days.h"
#include "config/ConfigEvent.h"
#include "config/GameConfigManager.h"
#include "foundation/UtcTime.h"
#include "platform/Version.h"

namespace talvenor::backend {

std::string Schedule::Text() {
    using Json = nlohmann::ordered_json;
    constexpr int kDays = 14, kDaysOfPlay = 12, kApart = 5;
    const DateTime today = UtcTime::ToDay();
    Json rows = Json::array();
    for (const ConfigEventRecord* event : GameConfigManager::configEvent->Records()) {
        const DateTime begin = today.AddDays(-((DayOf(today) + event->id * kApart) % kDays));
        const auto at = [&](int days) { return begin.AddDays(days).Format("yyyy-MM-dd HH:mm:ss"); };
        rows.push_back({{"id", event->id},
                        {"eventType", event->eventType},
                        {"unlockAt", event->unlockAt},
                        {"activeAt", at(0)},
                        {"concludedAt", at(kDaysOfPlay)},
                        {"expiredAt", at(kDays)},
                        {"active", event->active},
                        {"maxDailyActive", event->maxDailyActive}});
    }
    return Json::array({{{"version", kVersion}, {"active", true}, {"configEvent", rows.dump()}}}).dump();
}

void Schedule::Keep() {
    static int day = 0;
    if (std::exchange(day, DayOf(UtcTime::Now())) != day) GameConfigManager::LoadConfigsFromJson(Text());
}

int Schedule::WindowOf(GameEventType type, DateTime now) {
    const ConfigEventRecord* event = ConfigEvent::GetEvent(type);
    return event && event->IsOpen(now) ? DayOf(event->dtActiveAt) : 0;
}

}  // namespace talvenor::backend
