#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// How to reach the game server, from settings such as "api.host".
class NetApiConfig : public Singleton<NetApiConfig> {
public:
    enum class ServerEnvironment { DEV, REAL };

    NetApiConfig();

    std::string buildVersion;
    bool netAddressFromTitleData = true;  // false: always connect to `host`
    std::string host;
    int port = 0;
    std::string secret;  // never logged
    ServerEnvironment serverEnv{};
    std::vector<int> listCommandIgnoreTimeout;  // commands whose time-outs show no dialog

    /// Raised with true when the player comes back to the game, and with false when the player leaves it.
    Event<void(bool)> OnApplicationFocusOrUnPause;
};

}  // namespace talvenor
