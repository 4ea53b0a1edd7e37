#pragma once

#include <string>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// How to reach the chat server; comes from the settings named like the members ("chat.host").
class NetChatConfig : public Singleton<NetChatConfig> {
public:
    enum class ServerType { LOCAL, DEV, LIVE, CUSTOM };
    enum class ServerEnvironment { DEV, REAL };

    NetChatConfig();
    ~NetChatConfig();

    ServerType serverType = ServerType::LIVE;  // LIVE: one from the list of servers, not `host`
    std::string host;
    int port = 0;
    std::string secret;  // sent when connecting; never logged
    ServerEnvironment serverEnv = ServerEnvironment::REAL;
    bool IsDevMode() const { return serverEnv == ServerEnvironment::DEV; }

    /// True when the player comes back to the game, false when they leave it.
    Event<void(bool)> OnApplicationFocusOrUnPause;
};

}  // namespace talvenor
