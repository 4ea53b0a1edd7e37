#include "net/accounts/GlobalTimer.h"

#include "engine/core/Log.h"
#include "engine/describe/Describe.h"
#include "engine/time/After.h"
#include "engine/time/Clock.h"
#include "model/net/accounts/PlayFabJson.h"
#include "net/accounts/PlayFabAuthService.h"
#include "net/accounts/PlayFabClient.h"

namespace talvenor {

DESCRIBE(GlobalTimer);

bool GlobalTimer::gotServerTime = false;
TimeSpan GlobalTimer::difference;
DateTime GlobalTimer::nextDate;

DateTime GlobalTimer::Now() { return Clock::UtcNow() + difference; }
void GlobalTimer::SetTimeServer(DateTime now) { difference = now - Clock::UtcNow(); }

DateTime GlobalTimer::GetServerNextDay() { return Now().Date().AddDays(1); }

Event<void()>& GlobalTimer::OnChangedDay() {
    static auto& event = *new Event<void()>;
    return event;
}

void GlobalTimer::Begin() {
    gotServerTime = true;
    nextDate = GetServerNextDay();
}

void GlobalTimer::GetServerTime(std::function<void(bool)> callback, int attempt) {
    constexpr int kAttempts = 5;
    if (attempt >= kAttempts) {
        Begin();
        return callback ? callback(false) : void();
    }
    if (!PlayFabClient::IsLoggedIn()) return;
    PlayFabClient::Ask("GetTime", {}, [=](const PlayFabClient::Json& data, const PlayFabError& error) {
        const DateTime now = playfab::DateOf(data, "Time");
        if (error || now == DateTime()) {
            LogError("GetTime: {}", error.GenerateErrorReport());
            return GetServerTime(callback, attempt + 1);
        }
        SetTimeServer(now);
        Begin();
        if (callback) callback(true);
    });
}

void GlobalTimer::OnFirstFrame() {
    EveryUnscaled(1, this, [this] { Step(); });
    PlayFabAuthService::Instance().OnLoginSuccess.Add(Ref(this), [](const auto&, const auto&, const auto&) {
        if (!gotServerTime) GetServerTime();
    });
}

void GlobalTimer::Step() {
    if (!gotServerTime || Now() < nextDate) return;
    nextDate = GetServerNextDay();
    OnChangedDay()();
}

}  // namespace talvenor
