#include "net/transport/TimeOutChecker.h"

#include <utility>

#include "engine/time/Clock.h"
#include "net/transport/NetClient.h"

namespace talvenor {

int64_t GameMilliseconds(float secondsFromNow) {
    // The small addition makes up for rounding errors in the sum of frame times.
    return static_cast<int64_t>((Clock::UnscaledTime() + secondsFromNow) * 1000 + 1e-3);
}

void TimeOutChecker::Add(const RequestHeader& request, float seconds, std::function<void()> callback) {
    if (request.RequestId == 0) return;
    requests_[request.RequestId] = {request.RequestId, request.NetCommand, GameMilliseconds(seconds),
                                    std::move(callback)};
}

void TimeOutChecker::Remove(int requestId) { requests_.Remove(requestId); }

void TimeOutChecker::Update() {
    int64_t now = requests_.empty() ? 0 : GameMilliseconds();
    for (auto& [id, request] : requests_) {
        if (request.TimeOutAtInMillSeconds >= now) continue;
        RequestTimeOut expired = std::move(request);
        requests_.Remove(int(id));
        handler_.OnTimeRequestTimeOut(expired);
        if (expired.Callback) expired.Callback();
        return;
    }
}

std::vector<std::function<void()>> TimeOutChecker::TakeCallbacks() {
    std::vector<std::function<void()>> callbacks;
    for (const auto& [id, request] : std::exchange(requests_, kEmpty))
        if (request.Callback) callbacks.push_back(request.Callback);
    return callbacks;
}

}  // namespace talvenor
