#include "events/EventTimes.h"

#include <algorithm>

#include "engine/text/Translate.h"
#include "foundation/UtcTime.h"
#include "model/config/ConfigEvent.h"
#include "ui/GameUtilsTexts.h"

namespace talvenor {

int EventTimes::SecondsTo(DateTime end) {
    const int64_t seconds = (end.ticks - UtcTime::Now().ticks) / TimeSpan::kPerSecond;
    return static_cast<int>(std::clamp<int64_t>(seconds, 0, INT32_MAX));
}

/// Returns the event's table row while the event runs, or else null. After an event has ended, GetEvent may
/// already return its next run.
static const ConfigEventRecord* WindowOf(GameEventType event) {
    const ConfigEventRecord* record = ConfigEvent::GetEvent(event);
    return record && record->dtActiveAt <= UtcTime::Now() ? record : nullptr;
}
DateTime EventTimes::EndOf(GameEventType event) {
    const ConfigEventRecord* record = WindowOf(event);
    return record ? record->dtExpiredAt : DateTime();
}
DateTime EventTimes::EndOfDrops(GameEventType event) {
    const ConfigEventRecord* record = WindowOf(event);
    return record ? record->dtConcludedAt : DateTime();
}

static std::string Line(std::string_view term, int seconds) {
    return Translate("UI_NAMED", Translate(term), GameUtils::GetStringTimeByTotalSeconds(seconds));
}

std::string EventTimes::EndText(GameEventType event) { return Line("UI_ENDS_IN", SecondsTo(EndOf(event))); }
std::string EventTimes::DropsEndText(GameEventType event) {
    const int seconds = SecondsTo(EndOfDrops(event));
    return seconds > 0 ? Line("UI_DROPS_ENDS_IN", seconds) : Translate("UI_DROPS_HAVE_ENDED");
}
std::string EventTimes::ChallengesEndText(GameEventType event) {
    const int seconds = SecondsTo(EndOfDrops(event));
    return seconds > 0 ? Line("UI_CHALLENGE_ENDS_IN", seconds) : Translate("UI_CHALLENGE_HAS_ENDED");
}

}  // namespace talvenor
