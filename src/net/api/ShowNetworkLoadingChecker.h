#pragma once

#include <cstdint>

#include "engine/values/Map.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

/// Shows the loading sign when an answer takes long, once for each request.
class ShowNetworkLoadingChecker {
public:
    explicit ShowNetworkLoadingChecker(float delaySecondToShow) : delaySecondToShow_(delaySecondToShow) {}

    /// A negative delay stands for the default one.
    void Add(const RequestHeader& request, float delaySecondToShow);
    void Remove(int requestId) { requests_.Remove(requestId); }
    void Update();
    void Clear() { requests_ = kEmpty; }

private:
    float delaySecondToShow_;
    Map<int, int64_t> requests_ = kEmpty;  // by id: when to show the sign, in GameMilliseconds
};

}  // namespace talvenor
