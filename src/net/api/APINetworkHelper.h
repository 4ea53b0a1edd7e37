#pragma once

#include <functional>

namespace talvenor {

class ClientDataPlayer;

struct APINetworkHelper {
    /// Asks the game server whether it still answers. `answers` is true with an answer, and false after a
    /// second without one; true may still follow if the server was only slow. `me` is null if the server
    /// refused the player.
    static void SayHello(std::function<void(bool answers, ClientDataPlayer* me)> callback);
    /// Runs `step` now, or after the next login if the connection is lost.
    static void WhenConnected(const std::function<void()>& step);
};

}  // namespace talvenor
