#pragma once

#include <cstdint>

#include "engine/core/Object.h"
#include "engine/values/Map.h"
#include "model/net/messages/INetData.h"

namespace talvenor {

/// Shows the loading wheel as long as an answer is late.
class ShowNetworkLoadingChecker : public Object {
public:
    /// Shows the wheel after some seconds, unless the answer has come or `owner` is gone.
    void Add(const RequestHeader& request, float secondsUntilShown, Identity owner);
    void Remove(int requestId);
    void Update();
    void Clear();

private:
    struct Request {
        int64_t showAt = 0;  // in GameMilliseconds
        Identity owner;
    };
    Map<int, Request> requests_ = kEmpty;  // by id
    bool isShown_ = false;
};

}  // namespace talvenor
