#pragma once

#include <functional>

namespace talvenor {

class ClientDataPlayer;

struct APINetworkHelper {
    /// Asks the game server whether it still answers: yes, with the player when the server let them in, or no
    /// after a second. A "yes" may follow that "no", when the server was only slow.
    static void SayHello(std::function<void(bool answers, ClientDataPlayer* me)> callback);
    /// Runs `step` now, or when the player is back after a cut.
    static void WhenConnected(const std::function<void()>& step);
};

}  // namespace talvenor
