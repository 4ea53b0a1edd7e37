#pragma once

#include "Answers.h"
#include "model/battle/GameMode.h"
#include "model/net/codes/NetAPIErrorCode.h"

namespace talvenor::backend {

/// A battle counts once: its end asks for the beginning, and takes it away.
struct BegunBattle {
    static constexpr const char* kMode = "battle of mode";

    static void Begin(StoredPlayer& player, GameMode mode) {
        player.session[kMode] = static_cast<int>(mode) + 1;
    }
    static bool Is(const StoredPlayer& player, GameMode mode) {
        return player.session.Get(kMode) == static_cast<int>(mode) + 1;
    }
    static void End(StoredPlayer& player, GameMode mode, int error = NetAPIErrorCode::BATTLE_END_INVALID) {
        if (!Is(player, mode)) throw Refusal{error};
        player.session.Remove(kMode);
    }
    /// One that still goes on when its mode begins anew belongs to what was before.
    static void Forget(StoredPlayer& player, GameMode mode) {
        if (Is(player, mode)) player.session.Remove(kMode);
    }
};

}  // namespace talvenor::backend
