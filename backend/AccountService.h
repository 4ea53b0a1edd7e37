#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "HttpServer.h"

namespace talvenor::backend {

class PlayerStore;
struct StoredPlayer;

/// Accounts, what the client stores with them, and what the game publishes to all clients. Each operation is
/// a POST of JSON to a path that ends with its name; whoever has logged in shows his ticket as
/// X-Authorization.
class AccountService {
public:
    /// Sends clients with this build version to the game and chat servers at ports of this machine.
    AccountService(PlayerStore& players, int gameServerPort, int chatServerPort, std::string buildVersion);

    std::string Url() const { return "http://127.0.0.1:" + std::to_string(http_.Port()); }
    void Update() { http_.Update(); }

private:
    using Json = nlohmann::ordered_json;
    struct Operations;

    HttpServer::Answer Answer(const HttpServer::Request& request);

    PlayerStore& players_;
    int gameServerPort_, chatServerPort_;
    std::string buildVersion_;
    HttpServer http_;
};

}  // namespace talvenor::backend
