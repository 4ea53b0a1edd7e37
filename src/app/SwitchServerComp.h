#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

/// Moves the player to another game server: to the account that they have there, or to a new one.
class SwitchServerComp : public Component {
public:
    void Init(int server) { server_ = server; }
    /// Logs in to the other server, unless the current server refuses.
    void SwitchAccount();

private:
    int server_ = 0;
};

}  // namespace talvenor
