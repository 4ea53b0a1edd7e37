#pragma once

#include <string>
#include <vector>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// How to reach the game server; comes from the settings named like the members ("api.host").
class NetApiConfig : public Singleton<NetApiConfig> {
public:
    enum class ServerEnvironment { DEV, REAL };

    NetApiConfig();

    std::string buildVersion;
    bool netAddressFromTitleData = true;  // false: always `host`
    std::string host;
    int port = 0;
    std::string secret;  // sent when connecting; never logged
    ServerEnvironment serverEnv{};
    std::vector<int> listCommandIgnoreTimeout;  // commands whose time-outs show no dialog

    /// True when the player comes back to the game, false when they leave it.
    Event<void(bool)> OnApplicationFocusOrUnPause;
};

}  // namespace talvenor
