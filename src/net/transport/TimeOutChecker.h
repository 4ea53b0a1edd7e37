#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "engine/time/MainThread.h"
#include "engine/values/Map.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

class IReceiveNetDataHandler;

/// The time by which a request has to be answered, in GameMilliseconds.
struct RequestTimeOut {
    int requestId = 0;
    int command = 0;
    int64_t TimeOutAtInMillSeconds = 0;
    std::function<void()> Callback;
    std::shared_ptr<MainThread::Awaited> answer = std::make_shared<MainThread::Awaited>();
};

/// Returns the game's unscaled time in milliseconds, plus `secondsFromNow`.
int64_t GameMilliseconds(float secondsFromNow = 0);

/// Reports requests that were not answered in time, at most one a frame. The answer may still come.
class TimeOutChecker {
public:
    explicit TimeOutChecker(IReceiveNetDataHandler& handler) : handler_(handler) {}

    /// Waits for the answer to a request. Ignores requests without an id, because they get no answer.
    void Add(const RequestHeader& request, float seconds, std::function<void()> callback = {});
    void Remove(int requestId);
    /// Returns whether the request still waits for its answer.
    bool Has(int requestId) const { return requests_.Contains(requestId); }
    void Update();
    void Clear() { requests_ = kEmpty; }
    /// Forgets all requests because their connection is gone, and returns their callbacks.
    std::vector<std::function<void()>> TakeCallbacks();

private:
    IReceiveNetDataHandler& handler_;
    Map<int, RequestTimeOut> requests_ = kEmpty;
};

}  // namespace talvenor
