#pragma once

#include "engine/scene/Component.h"
#include "engine/time/Routine.h"
#include "engine/values/Text.h"

namespace talvenor {

class Image;
class Label;

/// Shows the version and the logo for a second and goes on to the login.
class GameStartup : public Component {
public:
    Ref<Label> txtVersion;
    Ref<Image> imgLogo;
    Text sprLogo, sprLogo_CN;  // pictures; the second for players who read Chinese

    void OnCreated() override;
    void OnFirstFrame() override;

private:
    Routine LoadSceneLogin();
};

}  // namespace talvenor
