#pragma once

#include <functional>

namespace talvenor {

class ClientDataPlayer;

struct APINetworkHelper {
    /// Asks the game server whether it still answers. Without an answer within a second, `answers` is false.
    /// If the server was only slow, the callback runs again with true. `me` is null if there is no answer or
    /// the server refuses the request.
    static void SayHello(std::function<void(bool answers, ClientDataPlayer* me)> callback);
    /// Runs `step` now, or once the game has reconnected if the connection is lost.
    static void WhenConnected(const std::function<void()>& step);
};

}  // namespace talvenor
