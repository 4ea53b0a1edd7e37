#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;

/// Begins the login to the account and the game server. LoadingSceneTransition shows its progress.
class GameAuthenUIv2 : public Component {
public:
    Ref<Label> txtStatus;

    void CheckAndLogin() { StartLogin(); }
    void StartLogin();
};

}  // namespace talvenor
