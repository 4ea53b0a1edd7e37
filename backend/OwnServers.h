#pragma once

#include <algorithm>
#include <string>

namespace talvenor::backend {

/// The game servers that players can choose from. They are one program at one port: an account says which of
/// them it plays on.
struct OwnGameServer {
    int id;
    const char* name;
};
inline constexpr OwnGameServer kGameServers[] = {{1, "Home"}, {2, "Far Shore"}};
inline bool IsGameServer(int id) { return std::ranges::count(kGameServers, id, &OwnGameServer::id) > 0; }

/// The servers that this back end runs beside the account service.
struct OwnServers {
    int gamePort = 0, chatPort = 0;
    std::string buildVersion;  // of the clients that may play on them
};

}  // namespace talvenor::backend
