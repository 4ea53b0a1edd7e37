#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/time/Routine.h"

namespace talvenor {

class ZKNetClient;

/// Restores the API connection of the ZKNetClient on the same object. If it doesn't come back, this finds out
/// whether the device reaches the internet at all, and tells the screens which it is.
class NetworkConnectionHelper : public Component {
public:
    NetworkConnectionHelper();

    bool useAutoReconnect = true;
    float timeDelayReconnect = 0.1f;  // seconds before each attempt
    int maxAttemptRetry = 3;
    /// Pages to try, in this order; from the setting realtime.pingHosts, with commas between them.
    std::vector<std::string> pingHosts;

    /// Finds out whether one of the pages can be read.
    void Ping(std::function<void(bool isReachable)> callback);

    void OnFirstFrame() override;
    void OnLateFrame() override;

private:
    void OnConnected();
    Routine PingHosts(std::function<void(bool)> callback);

    Ref<ZKNetClient> netClient_;
    int currAttemptRetry_ = 0;
    float currTimeReconnect_ = 0;
    bool pinging_ = false;  // until there is a connection again
};

}  // namespace talvenor
