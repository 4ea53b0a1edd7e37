#pragma once

#include "engine/scene/Component.h"

namespace talvenor {

class Label;
enum class LOGIN_STEP;

/// Logs the player in and says how far that has got. Whatever ends a session leads back to its scene,
/// scene_login.
class GameAuthenUIv2 : public Component {
public:
    Ref<Label> txtStatus;

    void OnFirstFrame() override;
    void StartLogin();

private:
    /// What has to be there before the menu; on the way back to the login it is there already.
    void LoadContent();
    void OnContentLoaded();
    void OnLoginStatusChanged(LOGIN_STEP step);
};

}  // namespace talvenor
