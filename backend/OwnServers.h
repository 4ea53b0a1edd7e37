#pragma once

#include <string>

namespace talvenor::backend {

/// The servers that this back end runs beside the account service.
struct OwnServers {
    int gamePort = 0, chatPort = 0;
    std::string buildVersion;  // of the clients that may play on them
};

}  // namespace talvenor::backend
