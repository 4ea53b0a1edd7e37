#pragma once

#include <string>

#include "AccountService.h"
#include "ChatServer.h"
#include "GameServer.h"
#include "PlayerStore.h"
#include "model/net/transport/Doorbell.h"

namespace talvenor::backend {

/// All servers that a client needs, for this machine alone. Ports are any that are free: the client is told
/// where the account service is, and there it hears of the others.
class Backend {
public:
    /// Needs the tables of the game.
    explicit Backend(const std::string& folder);

    std::string Url() const { return accounts_.Url(); }
    GameServer& Game() { return game_; }
    /// Waits so long for somebody to want something, and deals with it.
    void Update(std::chrono::milliseconds wait = {}) {
        Doorbell::Wait(wait);
        game_.Update();
        chat_.Update();
        accounts_.Update();
    }

private:
    PlayerStore players_;
    GameServer game_;
    ChatServer chat_;
    AccountService accounts_;
};

}  // namespace talvenor::backend
