#pragma once

#include <fmt/core.h>

#include "net/Servers.h"
#include "net/accounts/NetApiConfig.h"
#include "net/api/ServerAPINetwork.h"
#include "support/TestAccounts.h"

namespace talvenor {

/// Publishes this server as the game's, and begins the login there.
inline void StartLogin(TestAccounts& accounts, const TestServer& server) {
    NetApiConfig::Instance().buildVersion = "1";
    NetApiConfig::Instance().secret = "key";
    accounts.titleData["RELEASE_SERVERS_REAL_V2"] =
        fmt::format(R"({{"suggest":1,"Servers":{{"1":[{{"version":"1","ip":"127.0.0.1","port":{}}}]}}}})",
                    server.server.Port());
    ServerAPINetwork::Instance().StartService();
}

}  // namespace talvenor
