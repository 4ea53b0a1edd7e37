#pragma once

#include <string_view>

#include "HttpServer.h"

namespace talvenor::backend {

struct StoredPlayer;

/// Keeps the replays of battles for all players: a file for each among this machine's own, and of each player
/// the newest ones.
struct ReplayStore {
    static constexpr std::string_view kPath = "/replays/";
    /// Of a request whose path begins like that and ends with the replay's name, a battle's id. One with a
    /// body stores it for good, and has to come from a player; anybody else is null.
    static HttpServer::Answer Answer(const HttpServer::Request& request, const StoredPlayer* player);
};

}  // namespace talvenor::backend
