#pragma once

#include <cstdint>

#include "engine/values/Map.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

/// Shows that the game is waiting when an answer takes long. Each request can bring up the sign once.
class ShowNetworkLoadingChecker {
public:
    explicit ShowNetworkLoadingChecker(float delaySecondToShow) : delaySecondToShow_(delaySecondToShow) {}

    /// A negative delay is the usual one.
    void Add(const RequestHeader& request, float delaySecondToShow);
    void Remove(int requestId) { requests_.Remove(requestId); }
    void Update();
    void Clear() { requests_ = kEmpty; }

private:
    float delaySecondToShow_;
    Map<int, int64_t> requests_ = kEmpty;  // by id: from when on, in milliseconds of game time
};

}  // namespace talvenor
