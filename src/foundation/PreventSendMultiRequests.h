#pragma once

#include <string_view>

namespace talvenor {

/// Keeps a button from sending a second request while the first is under way: ask IsLocked, Lock, send, and
/// Unlock when the answer is there. A lost answer blocks the button only until the time-out.
class PreventSendMultiRequests {
public:
    /// `timeOut` is in seconds of game time; with 0 the lock lasts until Unlock.
    explicit PreventSendMultiRequests(float timeOut = 2) : timeOut_(timeOut) {}

    void Lock();
    bool IsLocked();
    void Unlock();
    void ShowDebugLog(std::string_view location) const;

private:
    float timeOut_;
    bool isLocked_ = false;
    double stopLockAt_ = 0;  // never when it is negative
};

}  // namespace talvenor
