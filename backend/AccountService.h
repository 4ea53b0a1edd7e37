#pragma once

#include <string>

#include "HttpServer.h"
#include "OwnServers.h"

namespace talvenor::backend {

class PlayerStore;

/// Accounts, what clients store with them, and what the game publishes to all clients. Each operation is a
/// POST of JSON to a path that ends with its name; a client that has logged in sends its ticket in a header.
/// The operations are registered in AccountOperations.
class AccountService {
public:
    AccountService(PlayerStore& players, OwnServers servers);

    std::string Url() const { return "http://127.0.0.1:" + std::to_string(http_.Port()); }
    void Update() { http_.Update(); }

private:
    HttpServer::Answer Answer(const HttpServer::Request& request);

    PlayerStore& players_;
    OwnServers servers_;
    HttpServer http_;
};

}  // namespace talvenor::backend
