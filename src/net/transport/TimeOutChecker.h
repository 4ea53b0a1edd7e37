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

/// When a request has to be answered at the latest, in GameMilliseconds.
struct RequestTimeOut {
    int command = 0;
    int64_t TimeOutAtInMillSeconds = 0;
    std::function<void()> Callback;
    std::shared_ptr<MainThread::Awaited> answer = std::make_shared<MainThread::Awaited>();
};

/// Milliseconds since the start of the game, plus `secondsFromNow`. They pass during a pause, too.
int64_t GameMilliseconds(float secondsFromNow = 0);

/// Reports requests that were not answered in time, at most one a frame. The answer may still come.
class TimeOutChecker {
public:
    explicit TimeOutChecker(IReceiveNetDataHandler& handler) : handler_(handler) {}

    /// A request without an id has no answer to wait for and is left out.
    void Add(const RequestHeader& request, float seconds, std::function<void()> callback = {});
    void Remove(int requestId);
    void Update();
    void Clear() { requests_ = kEmpty; }
    /// Forgets all requests because their connection is gone, and returns their callbacks.
    std::vector<std::function<void()>> TakeCallbacks();

private:
    IReceiveNetDataHandler& handler_;
    Map<int, RequestTimeOut> requests_ = kEmpty;
};

}  // namespace talvenor
