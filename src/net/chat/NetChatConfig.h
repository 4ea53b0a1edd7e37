#pragma once

#include <string>

#include "engine/core/Event.h"
#include "foundation/Singleton.h"

namespace talvenor {

/// How to reach the chat server, from settings such as "chat.host".
class NetChatConfig : public Singleton<NetChatConfig> {
public:
    enum class ServerType { LOCAL, DEV, LIVE, CUSTOM };
    enum class ServerEnvironment { DEV, REAL };

    NetChatConfig();
    ~NetChatConfig();

    ServerType serverType = ServerType::LIVE;  // LIVE: use a server from the list, if there is one
    std::string host;
    int port = 0;
    std::string secret;  // never logged
    ServerEnvironment serverEnv = ServerEnvironment::REAL;
    bool IsDevMode() const { return serverEnv == ServerEnvironment::DEV; }

    /// Raised with true when the player comes back to the game, and with false when the player leaves it.
    Event<void(bool)> OnApplicationFocusOrUnPause;
};

}  // namespace talvenor
