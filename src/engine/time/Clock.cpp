#include "engine/time/Clock.h"

#include <algorithm>
#include <chrono>

namespace talvenor {

Clock::State Clock::state;

double Clock::DeviceTime() {
    return std::chrono::duration<double>(std::chrono::steady_clock::now().time_since_epoch()).count();
}

double Clock::RealTime() {
    return state.unscaledTime + (state.liveSince > 0 ? DeviceTime() - state.liveSince : 0);
}

void Clock::SetTimeScale(float scale) { state.timeScale = std::max(scale, 0.0f); }

DateTime Clock::UtcNow() {
    if (state.calendar.ticks != 0) return state.calendar.AddSeconds(state.unscaledTime - state.calendarSetAt);
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, TimeSpan::kPerSecond>>;
    auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return {DateTime::kUnixEpoch + std::chrono::duration_cast<Ticks>(sinceEpoch).count(),
            DateTime::Kind::Utc};
}

void Clock::SetUtcNow(DateTime now) {
    state.calendar = {now.ticks, DateTime::Kind::Utc};
    state.calendarSetAt = state.unscaledTime;
}

}  // namespace talvenor
