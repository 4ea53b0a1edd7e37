#include "foundation/PreventSendMultiRequests.h"

#include "engine/core/Log.h"
#include "engine/time/Clock.h"

namespace talvenor {

void PreventSendMultiRequests::Lock() {
    isLocked_ = true;
    stopLockAt_ = timeOut_ > 0 ? Clock::Time() + timeOut_ : -1;
}

bool PreventSendMultiRequests::IsLocked() {
    if (stopLockAt_ >= 0 && Clock::Time() > stopLockAt_) Unlock();
    return isLocked_;
}

void PreventSendMultiRequests::Unlock() {
    isLocked_ = false;
    stopLockAt_ = 0;
}

void PreventSendMultiRequests::ShowDebugLog(std::string_view location) const {
    LogError("Prevented multiple request from: {}", location);
}

}  // namespace talvenor
