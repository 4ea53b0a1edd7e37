#pragma once

#include <string>

#include "AccountService.h"
#include "ChatServer.h"
#include "GameServer.h"
#include "PlayerStore.h"
#include "model/net/transport/WakeEvent.h"

namespace talvenor::backend {

/// All servers that a client needs, for this machine only. They take any free ports: the client is told where
/// the account service is, and asks that for the others.
class Backend {
public:
    /// The game's tables have to be loaded first.
    explicit Backend(const std::string& folder);

    std::string Url() const { return accounts_.Url(); }
    GameServer& Game() { return game_; }
    /// Waits up to `wait` for requests, answers them, and runs what is due.
    void Update(std::chrono::milliseconds wait = {}) {
        WakeEvent::Wait(wait);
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
