#pragma once

#include <string>

#include "AccountService.h"
#include "GameServer.h"
#include "PlayerStore.h"

namespace talvenor::backend {

/// Both servers that a client needs, for this machine alone. Ports are any that are free: the client is told
/// where the account service is, and there it hears of the game server.
class Backend {
public:
    /// Needs the tables of the game.
    explicit Backend(const std::string& folder);

    std::string Url() const { return accounts_.Url(); }
    GameServer& Game() { return game_; }
    void Update(std::chrono::milliseconds wait = {}) {
        game_.Update(wait);
        accounts_.Update();
    }

private:
    PlayerStore players_;
    GameServer game_;
    AccountService accounts_;
};

}  // namespace talvenor::backend
