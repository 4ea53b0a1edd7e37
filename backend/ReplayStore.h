#pragma once

#include <string_view>

#include "HttpServer.h"

namespace talvenor::backend {

struct StoredPlayer;

/// Stores replays for all players as files on this machine. Of each player it keeps the newest ones.
struct ReplayStore {
    static constexpr std::string_view kPath = "/replays/";
    /// Answers a request whose path begins with kPath and ends with a battle's id. A request without a body
    /// gets the replay. A request with a body stores it, unless this battle already has a replay. Only
    /// players may do that; `player` is null for anybody else.
    static HttpServer::Answer Answer(const HttpServer::Request& request, const StoredPlayer* player);
};

}  // namespace talvenor::backend
