#pragma once

#include "engine/time/Clock.h"
#include "engine/time/Routine.h"

namespace talvenor {

/// Waits in a routine until `predicate` is true, but no longer than `timeOut` seconds of unscaled time:
///
///     co_await WaitUntilWithTimeOut(IsLoggedIn, 10);
inline Wait WaitUntilWithTimeOut(std::function<bool()> predicate, float timeOut) {
    return Wait([predicate = std::move(predicate), timeOut]() mutable {
        timeOut -= Clock::UnscaledFrameTime();
        return predicate() || timeOut < 0;
    });
}

}  // namespace talvenor
