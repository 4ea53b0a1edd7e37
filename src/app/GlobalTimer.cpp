#include "app/GlobalTimer.h"

#include <algorithm>
#include <cmath>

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

// Never freed: a store may still be listening when the program ends.
RefreshTime& GlobalTimer::timeRefreshDailyDeal = *new RefreshTime;
RefreshTime& GlobalTimer::timeRefreshBarrack = *new RefreshTime;
RefreshTime& GlobalTimer::timeRefreshTournamentStore = *new RefreshTime;
RefreshTime& GlobalTimer::timeRefreshChallengerStore = *new RefreshTime;
RefreshTime& GlobalTimer::timeRefreshClanStore = *new RefreshTime;

void RefreshTime::Set(int seconds) {
    seconds_ = std::max(seconds, 0);
    end_ = Clock::UtcNow() + TimeSpan::Seconds(seconds_);
}

void RefreshTime::Tick() {
    if (seconds_ == 0) return;
    const double left = (end_ - Clock::UtcNow()).TotalSeconds();
    const int seconds = std::max(0, static_cast<int>(std::lround(left)));
    if (std::exchange(seconds_, seconds) != seconds) Changed(seconds);
}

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
    if (!gotServerTime) return;
    if (Now() >= nextDate) {
        nextDate = GetServerNextDay();
        OnChangedDay()();
    }
    for (RefreshTime* time : {&timeRefreshDailyDeal, &timeRefreshBarrack, &timeRefreshTournamentStore,
                              &timeRefreshChallengerStore, &timeRefreshClanStore})
        time->Tick();
}

}  // namespace talvenor
