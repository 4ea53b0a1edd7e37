#pragma once

#include <string_view>

namespace talvenor {

/// Prevents a second request while the first is running. Code that sends requests checks IsLocked, calls
/// Lock, sends the request, and calls Unlock when the answer arrives. If no answer arrives, the lock ends
/// after the time-out.
class PreventSendMultiRequests {
public:
    /// `timeOut` is in seconds of game time. With 0 the lock lasts until Unlock is called.
    explicit PreventSendMultiRequests(float timeOut = 2) : timeOut_(timeOut) {}

    void Lock();
    bool IsLocked();
    void Unlock();
    void ShowDebugLog(std::string_view location) const;

private:
    float timeOut_;
    bool isLocked_ = false;
    double stopLockAt_ = 0;  // negative: there is no time-out
};

}  // namespace talvenor
